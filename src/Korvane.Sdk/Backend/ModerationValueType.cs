namespace Vexo.Sdk;

/// <summary>What a moderation request checks.</summary>
public enum ModerationValueType : byte
{
    Name = 1,
    Text = 2,
}
