@echo off
rem play [SWITCHES]   builds code and content and starts the game; with NO_BUILD set, starts what was built last
setlocal
set "bin=%~dp0artifacts\bin"
if defined NO_BUILD goto start

call "%~dp0Tools\build.cmd" Tools\Play.slnf
if errorlevel 1 exit /b 1
dotnet "%bin%\Builder\debug\Builder.dll" precompile
dotnet "%bin%\Builder\debug\Builder.dll" build || echo The content has faults; starting all the same.

:start
dotnet "%bin%\Client\debug\Client.dll" %*
exit /b %errorlevel%
