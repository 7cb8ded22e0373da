// The game data has a table of this name too.
global using Localization = Korvane.Sdk.UX.Globalization.Localization;
