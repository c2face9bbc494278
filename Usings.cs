// Compiled into Game and every project above it.
global using System.Collections;
global using Engine;
global using Game.Battle;
global using Game.Content;
global using Game.Core;
global using Game.Data;
global using Game.Economy;
global using Game.Foundation;
global using Game.Modes;
global using Game.Net;
global using Game.Scene;
global using Game.Services;
global using Game.UI;
global using Serializer;
global using AsAttribute = Serializer.Rududa.AsAttribute;
global using KeyAttribute = Serializer.Rududa.KeyAttribute;
global using MemberAttribute = Serializer.Rududa.MemberAttribute;
global using Timer = Game.Core.Timer;
