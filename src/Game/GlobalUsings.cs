global using System.Numerics;
global using Sproutmere;
global using Sproutmere.Engine;
global using TobHelper;
