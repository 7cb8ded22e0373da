global using System.Collections;
global using System.Numerics;
global using Ashmere.Client.Services;
global using Ashmere.Model;
global using Ashmere.Model.Content;
global using Ashmere.StoryEngine;
global using Ashmere.UX;
global using Ashmere.UX.Popup;
global using Korvane.Engine;
global using Korvane.Sdk.ModelFramework;
global using Korvane.Sdk.UX.Mvi;
global using Korvane.Sdk.UX.Popup;

// The game data has tables of these names too.
global using GuildDiscovery = Ashmere.Model.GuildDiscovery;
global using HelpshiftErrorFAQ = Ashmere.Client.Services.HelpshiftErrorFAQ;
global using Hit = Korvane.Engine.Hit;
global using Localization = Korvane.Sdk.UX.Globalization.Localization;
