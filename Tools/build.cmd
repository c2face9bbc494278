@echo off
setlocal
cd /d "%~dp0.."
dotnet --list-sdks 2>nul | findstr /b "10." >nul || (
  echo Please install the .NET 10 SDK: winget install Microsoft.DotNet.SDK.10
  exit /b 1
)
dotnet build %1 -m:2 -v q --nologo || exit /b 1
dotnet artifacts\bin\Builder\debug\Builder.dll build
