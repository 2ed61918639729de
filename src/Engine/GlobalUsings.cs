global using System.Numerics;
global using Tervik.Engine.Geometry;
