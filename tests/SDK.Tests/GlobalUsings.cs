global using System.Numerics;
global using Tervik.Engine.Content;
global using Tervik.Engine.Controls;
global using Tervik.Engine.Drawing;
global using Tervik.Engine.Geometry;
global using Tervik.Engine.Objects;
global using Tervik.Engine.Routines;
global using Tervik.Engine.Running;
