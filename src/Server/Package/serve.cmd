@echo off
rem Starts the online service. Without anything behind its name, it lets your whole network in. README.md explains the rest.
cd /d "%~dp0"
if "%~1"=="" (service\BobbleRally.Server.exe --listen 0.0.0.0) else service\BobbleRally.Server.exe %*
if errorlevel 1 pause
