@echo off
rem test           builds, runs the content checks and all tests
rem test NAME...   only the tests whose name contains one of the names
setlocal
set DOTNET_CLI_UI_LANGUAGE=en
rem Named from its own folder: "call" would take a percent sign in the path for the start of a variable.
cd /d "%~dp0"
call Tools\build.cmd Emberwake.slnx
if errorlevel 1 exit /b 1

set verb=check
set filter=
:next_name
if "%~1"=="" goto run
set verb=build
if defined filter (set "filter=%filter%|FullyQualifiedName~%~1") else set "filter=FullyQualifiedName~%~1"
shift
goto next_name

:run
if not defined filter set "filter=FullyQualifiedName~Tests"
dotnet artifacts\bin\Builder\debug\Builder.dll %verb%
set code=%errorlevel%
rem 1 tells of faults. With any other it wasn't built, perhaps because somebody has ended it.
if not %code%==0 if not %code%==1 exit /b %code%
echo Testing
dotnet test artifacts\bin\Tests\debug\Tests.dll --filter "%filter%" --results-directory artifacts\results >artifacts\tests.log 2>&1 || set code=1
type artifacts\tests.log
findstr /r /c:"- Failed: *[0-9]" artifacts\tests.log >nul || (echo There is no such test.& set code=1)
for /f "tokens=4,6,8 delims=:, " %%a in ('findstr /r /c:"- Failed: *[0-9]" artifacts\tests.log') do (
  if %%c==0 (echo %%b passed, %%a failed) else echo %%b passed, %%a failed, %%c skipped
)
exit /b %code%
