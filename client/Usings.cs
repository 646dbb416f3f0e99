global using Comm.Api;
global using Quorel.Core;
global using Quorel.Engine.Devices;
global using Quorel.Engine.Drawing;
global using Quorel.Engine.Scenes;
global using Quorel.Messages;
global using System.Numerics;
