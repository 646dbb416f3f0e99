global using System.Numerics;
global using Quorel.Core;
global using Quorel.Engine.Devices;
global using Quorel.Engine.Drawing;
global using Quorel.Engine.Scenes;
