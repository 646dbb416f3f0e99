global using Quorel.Messages;
