/*
 * Turns every result of a web request into a single text, so that callers have one callback for
 * replies and failures alike. Both public requests go through the same `send`, which can repeat a
 * timed-out request before it reports. `codeOf` then tells a failure from a reply by its code.
 */
#include "launcher/web/HttpRequest.h"

#include "platform/foundation/JsonText.h"
#include "platform/foundation/Numbers.h"
#include "platform/network/Http.h"
#include "platform/network/Url.h"

using namespace platform;

namespace {

std::string formOf(const Json& value) {
    if (value.is_string())
        return value;
    // Null and other values that are neither text nor record give an empty form.
    return value.is_object() ? Url::query(value) : "";
}

std::string failureText(int code, Json description) {
    return Json{{"code", std::to_string(code)}, {"desc", std::move(description)}}.dump();
}

std::string replyOf(const Http::Result& result) {
    if (result.failure == Http::Failure::InputOutput)
        return failureText(HttpRequest::inputOutputError, "IOError");
    if (result.failure == Http::Failure::TimedOut)
        return failureText(HttpRequest::timedOut, "time out");
    // A status of 0 is no bad status here; the body is passed on as it is.
    if (result.status != 0 && result.status != 200)
        return failureText(HttpRequest::badStatus, result.status);
    return result.body;
}

void send(const Http::Request& request, Owner owner, HttpRequest::Callback callback, HttpRequest::Reload reload) {
    Http::send(request, owner, [=](const Http::Result& result) {
        if (result.failure == Http::Failure::TimedOut && reload == HttpRequest::Reload::Once)
            send(request, owner, callback, HttpRequest::Reload::No);
        else if (callback)
            callback(replyOf(result));
    });
}

} // namespace

void HttpRequest::getRequest(const std::string& url, const Json& value, Owner owner, Callback callback,
                             Duration timeout, Reload reload) {
    send({.url = Url::withQuery(url, formOf(value)), .timeout = timeout}, owner, std::move(callback), reload);
}

void HttpRequest::postRequest(const std::string& url, const Json& value, Owner owner, Callback callback,
                              Duration timeout, Reload reload) {
    send({.url = url, .method = Http::Method::Post, .body = formOf(value), .timeout = timeout}, owner,
         std::move(callback), reload);
}

int HttpRequest::codeOf(std::string_view reply) {
    const Json record = parseJson(reply);
    const Json code = record.is_object() ? record.value("code", Json()) : Json();
    // The code may be text or number: "101" and 101 both give 101. A missing code is null, which
    // dumps as "null", is no number and gives 0.
    return wholePartInt(parseNumber(code.is_string() ? code.get<std::string>() : code.dump()).value_or(0));
}
