global using System.Numerics;
global using Core;
global using Sproutmere;
global using Sproutmere.Engine;
global using TobHelper;
