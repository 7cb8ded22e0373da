/*
 * Finds annotations that a member's type calls for but the member lacks, by comparing it with a
 * table built from RequiredForTypesAttribute.
 */
namespace Korvane.Sdk.ModelFramework.Content.Annotations;

using System.Reflection;

public static class RequiredAttributeValidator
{
    /// <summary>
    /// Built once, from this assembly's types only, and keyed by exact member type: DateTime leads
    /// to MemberPresentationAttribute. A type without an entry yields an empty sequence, so
    /// Validate needs no check for it.
    /// </summary>
    private static readonly ILookup<Type, Type> s_requiredAttributes =
        typeof(RequiredAttributeValidator).Assembly.GetTypes()
            .SelectMany(annotation => annotation.GetAttributes<RequiredForTypesAttribute>()
                .SelectMany(required => required.Types, (_, memberType) => (memberType, annotation)))
            .ToLookup(pair => pair.memberType, pair => pair.annotation);

    /// <summary>The annotations that members of this type must carry and this one doesn't.</summary>
    public static List<MissingRequiredAttributeInfo> Validate(MemberInfo member) =>
        member.GetMemberType() is { } type
            ? [.. s_requiredAttributes[type]
                .Where(annotation => !member.HasAttribute(annotation))
                .Select(annotation => new MissingRequiredAttributeInfo(member, annotation))]
            : [];
}
