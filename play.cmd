@echo off
rem play [SWITCHES]   builds code and content and starts the game; with NO_BUILD set, starts what was built last
setlocal
set "top=%~dp0"
set "bin=%top%artifacts\bin"
if "%~1"=="-h" goto help
if "%~1"=="--help" goto help
if defined NO_BUILD goto start

rem Named from its own folder: "call" would take a percent sign in the path for the start of a variable.
pushd "%top%"
call Tools\build.cmd Tools\Play.slnf
set code=%errorlevel%
popd
if not %code%==0 goto failed
if not exist "%top%artifacts\game" echo Precompiling
dotnet "%bin%\Builder\debug\Builder.dll" precompile
dotnet "%bin%\Builder\debug\Builder.dll" build
set code=%errorlevel%
if %code%==1 echo The content has faults; starting all the same.
rem With any other it wasn't built, perhaps because somebody has ended it.
if not %code%==0 if not %code%==1 goto failed

:start
rem A copy runs, so that the next build finds nothing in use.
set "game=%bin%"
set id=
if exist "%top%artifacts\game\current" set /p id=<"%top%artifacts\game\current"
if defined id if exist "%top%artifacts\game\%id%\Client\debug\Client.dll" set "game=%top%artifacts\game\%id%"
dotnet "%game%\Client\debug\Client.dll" %*
set code=%errorlevel%
if %code%==0 exit /b 0

:failed
rem A window that a double click has opened would close with the reason in it. Its command names this file in full, as that of PowerShell
rem does, where a script may wait for the end. A double click gives no switches.
if not "%~1"=="" exit /b %code%
setlocal EnableDelayedExpansion
if not "!cmdcmdline:%~f0=!"=="!cmdcmdline!" pause
exit /b %code%

:help
rem The console shows the page's letters only while it expects UTF-8.
for /f "tokens=2 delims=:." %%p in ('chcp') do set page=%%p
chcp 65001 >nul
type "%top%Engine\Dev\README.md"
chcp %page% >nul
exit /b 0
