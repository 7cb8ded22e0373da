using Ashmere.Content.Screens;
using Ashmere.Map;
using Korvane.Engine;
using Korvane.Sdk.DebugMenu;

namespace Ashmere.Client.Tests.Developer;
