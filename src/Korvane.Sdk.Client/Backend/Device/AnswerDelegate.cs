namespace Korvane.Sdk.ModelFramework;

using Vexo.Sdk;
using Vexo.Sdk.Communication;

/// <summary>Sends a message to the player's game, as a late answer to a command.</summary>
public delegate void AnswerDelegate(PlatformCommand kind, Action<VexoMessageBuilder> writeFields);
