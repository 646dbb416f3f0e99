@echo off
rem Starts the game on Windows with a server of its own, as ./play does elsewhere.
setlocal
set CompileAhead=true
pushd "%~dp0"
echo Building
dotnet build .ci\play.slnf -c Release -v q -clp:ErrorsOnly || goto failed
rem The packing tool writes "begin" into this file when the game can, and then paints the rest beside it. Whoever starts
rem the game again meanwhile can't delete the file, and the same tool goes on.
if not exist .build mkdir .build
set said=.build\begin.log
del %said% 2>nul
if not exist %said% start "" /b /belownormal cmd /c "dotnet content\bin\Release\net10.0\Quorel.Content.dll pack play >%said% & echo end>>%said%"
:wait
findstr "begin end" %said% >nul 2>nul || (ping -n 2 127.0.0.1 >nul & goto wait)
findstr "begin" %said% >nul || goto failed
popd
dotnet "%~dp0desktop\bin\Ahead\net10.0\Quorel.Desktop.dll" --content "%~dp0.build\content" %* || goto failed
exit /b

:failed
rem After a double click the window would be gone before anybody has read why.
pause
exit /b 1
