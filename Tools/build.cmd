@echo off
rem Tools\build.cmd PROJECT   looks for the SDK and builds the project or solution, named from the top folder
setlocal
cd /d "%~dp0.."
dotnet --list-sdks 2>nul | findstr /b /l "10." >nul
if errorlevel 1 (
  echo Please install the .NET 10 SDK: winget install Microsoft.DotNet.SDK.10
  exit /b 1
)
if not exist artifacts\bundles echo The first start builds the game, its ships and its music. That takes a few minutes.
echo Compiling
dotnet build %1 -m:2 -v q --nologo
exit /b %errorlevel%
