global using System.Numerics;
global using Tarnel.Engine.Gallery;
global using Tarnel.Engine.Overlays;
