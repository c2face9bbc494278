@echo off
rem Builds code and content and starts the game.
call "%~dp0Tools\build.cmd" Tools\Play.slnf || exit /b 1
dotnet "%~dp0artifacts\bin\Client\debug\Client.dll" %*
