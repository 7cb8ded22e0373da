// The game data has tables of these names too.
global using GuildDiscovery = Ashmere.Model.GuildDiscovery;
global using Localization = Korvane.Sdk.UX.Globalization.Localization;
