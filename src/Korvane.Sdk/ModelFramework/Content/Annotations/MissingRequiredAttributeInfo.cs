namespace Korvane.Sdk.ModelFramework.Content.Annotations;

using System.Reflection;

public sealed class MissingRequiredAttributeInfo(MemberInfo member, Type attributeType)
{
    public MemberInfo Member { get; } = member;

    public Type AttributeType { get; } = attributeType;

    /// <summary>The type of the field or property; null for other members.</summary>
    public Type? MemberType { get; } = member.GetMemberType();
}
