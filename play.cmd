@echo off
rem Starts the game on Windows with a server of its own, as ./play does elsewhere.
setlocal
set CompileAhead=true
pushd "%~dp0"
echo Building
dotnet build .ci\play.slnf -c Release -v q -clp:ErrorsOnly || goto failed
dotnet content\bin\Release\net10.0\Quorel.Content.dll pack play >nul || goto failed
popd
dotnet "%~dp0desktop\bin\Ahead\net10.0\Quorel.Desktop.dll" --content "%~dp0.build\content" %* || goto failed
exit /b

:failed
rem After a double click the window would be gone before anybody has read why.
pause
exit /b 1
