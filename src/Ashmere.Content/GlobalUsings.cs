global using System.Numerics;
global using Ashmere.Client.Services;
global using Ashmere.Content.Environments;
global using Ashmere.Content.Shapes;
global using Ashmere.Model.Content;
global using Ashmere.UX;
global using Ashmere.UX.Popup;
global using Korvane.Engine;

// The game data has a table of this name too.
global using Localization = Korvane.Sdk.UX.Globalization.Localization;
