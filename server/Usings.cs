global using Quorel.Server.Storage;
