namespace Korvane.Sdk.ModelFramework.Content.Annotations;

/// <summary>On an annotation: members of these types must carry it.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class RequiredForTypesAttribute(params Type[] types) : Attribute
{
    public Type[] Types { get; } = types;
}
