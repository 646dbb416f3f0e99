global using System.Numerics;
global using Quorel.Engine.Devices;
global using Quorel.Engine.Drawing;
global using Quorel.Engine.Scenes;
global using Material = Quorel.Engine.Drawing.Material;
