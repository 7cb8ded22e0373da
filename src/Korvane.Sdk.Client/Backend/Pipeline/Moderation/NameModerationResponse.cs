/*
 * Adds no member to its base; only the type sets it apart.
 */
namespace Korvane.Sdk.ModelFramework.Moderation;

public sealed class NameModerationResponse : ModerationResponse;
