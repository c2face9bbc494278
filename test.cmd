@echo off
rem Builds code and content and runs all tests.
call "%~dp0Tools\build.cmd" Emberwake.slnx || exit /b 1
dotnet test "%~dp0artifacts\bin\Tests\debug\Tests.dll"
