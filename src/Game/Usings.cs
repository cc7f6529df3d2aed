global using CustomErrorHandler;
global using Tarnel.Engine;
global using Tarnel.Engine.Graphs;
global using Tarnel.Engine.Injection;
global using Tarnel.Error;
