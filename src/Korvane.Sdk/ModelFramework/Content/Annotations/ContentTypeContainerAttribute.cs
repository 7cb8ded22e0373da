/*
 * A marker without data, allowed on any kind of declaration.
 */
namespace Korvane.Sdk.ModelFramework.Content.Annotations;

[AttributeUsage(AttributeTargets.All)]
public sealed class ContentTypeContainerAttribute : Attribute;
