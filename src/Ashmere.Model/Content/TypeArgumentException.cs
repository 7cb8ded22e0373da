namespace Ashmere.Model.Content;

/// <summary>A lookup was asked for a row type that its data doesn't hold.</summary>
public sealed class TypeArgumentException(Type argumentType, string message) : Exception(message)
{
    public Type ArgumentType { get; } = argumentType;

    public override string ToString() => $"Type: {ArgumentType.FullName}: {base.ToString()}";
}
