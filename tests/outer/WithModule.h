#pragma once

#include "harness/Player.h"
#include "server/http/HttpServer.h"
#include "server/module/ModuleRelease.h"

#include <set>

/// The outer launcher before a web server that offers a signed module and the installed assets. These tests do not link
/// the game: all they see of it has come through the launcher.
class WithModule : public testing::Test {
protected:
    static std::string smallGame();
    static std::string realGame();

    /// Puts the module on the server, in place of an earlier one, and its key into the launcher's settings.
    void release(const std::string& module, int parts = server::ModuleRelease::usualParts);
    /// Opens the window and starts the launcher.
    void start();
    /// The same, agreeing to the download and waiting until it has come to an end.
    void startAndDownload();

    static bool wasLoaded();
    std::string text(std::string_view field);
    /// The paths of the module's files on the server and in the storage folder.
    std::string modulePath() const;
    std::string partPath(int number) const;
    /// The names of the files that are stored of all versions.
    static std::set<std::string> storedFiles();
    /// What was asked of the module's files, oldest first.
    std::vector<std::string> downloads() const;

    std::string version, publicKey;
    /// By their paths below the asset address. They hide installed files of the same name.
    std::map<std::string, std::string> files;
    /// Requests for these are never answered.
    std::set<std::string> silentPaths;
    std::vector<server::HttpServer::Request> requests;
    std::optional<server::HttpServer> web;
    std::optional<harness::Player> player;

private:
    void serve(const server::HttpServer::Request& request, server::HttpServer::Reply reply);
};
