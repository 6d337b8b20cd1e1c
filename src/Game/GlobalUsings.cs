global using System.Numerics;
global using Core;
global using Sproutmere;
global using Sproutmere.Engine;
global using TobHelper;
global using Effect = Sproutmere.Effect; // what a blow does
global using Particles = Sproutmere.Engine.Effect; // what is seen of it
global using NestAnalytics = PelicoGames.PelicoNest.Analytics; // what the publisher hears of the game's own reports
