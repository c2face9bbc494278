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
dotnet artifacts\bin\Builder\debug\Builder.dll %verb%
set code=%errorlevel%
rem 1 tells of faults. With any other it wasn't built, perhaps because somebody has ended it.
if not %code%==0 if not %code%==1 exit /b %code%

set "tests=dotnet test artifacts\bin\Tests\debug\Tests.dll --results-directory artifacts\results"
set log=artifacts\tests.log
if not defined filter goto parts
echo Testing
%tests% --filter "%filter%" >%log% 2>&1 || set code=1
goto sum

:parts
rem One process that ran them all would need much memory.
type nul >%log%
for /f "tokens=1* delims=:" %%n in ('findstr /n . Tools\test-parts.txt') do (
  echo Testing: part %%n
  %tests% -- "NUnit.Where=%%o" >>%log% 2>&1 || set code=1
)

:sum
type %log%
set /a passed=0, failed=0, skipped=0
for /f "tokens=4,6,8 delims=:, " %%a in ('findstr /r /c:"- Failed: *[0-9]" %log%') do set /a failed+=%%a, passed+=%%b, skipped+=%%c
set /a all=passed+failed+skipped
if %all%==0 (
  echo There is no such test.
  exit /b 1
)
if %skipped%==0 (echo %passed% passed, %failed% failed) else echo %passed% passed, %failed% failed, %skipped% skipped
exit /b %code%
