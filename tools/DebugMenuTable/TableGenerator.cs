/*
 * Generates the body of DebugMenuTable.Write, a partial method that returns one DebugMenuOffer for
 * each method found with a menu attribute. Initialize collects the methods of three attributes,
 * Write turns each into a sort key and a line of C#, and Handle writes the part that describes and
 * calls a method. All lines end up in a single file.
 */
namespace DebugMenuTable;

using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;

/// <summary>
/// Writes down, while the client is built, which methods the debug menu offers. So nobody searches for them when the game
/// runs, and what only the menu calls isn't trimmed away.
/// </summary>
[Generator]
public sealed class TableGenerator : IIncrementalGenerator
{
    private const string Menu = "Korvane.Sdk.DebugMenu";

    /// <summary>
    /// Names start with global::, so the generated code needs no usings and can't pick up a type of
    /// the same name elsewhere.
    /// </summary>
    private static readonly SymbolDisplayFormat s_format = SymbolDisplayFormat.FullyQualifiedFormat;

    public void Initialize(IncrementalGeneratorInitializationContext context)
    {
        var inputs = Find("DebugMenuInputAttribute");
        var all = inputs.Combine(Find("DebugMenuDropdownAttribute")).Combine(Find("DebugMenuLabelAttribute"));
        context.RegisterSourceOutput(all, (output, found) =>
        {
            // Sorted by where they stand, so that the menu has the same order in every build.
            var offers = found.Left.Left.AddRange(found.Left.Right).AddRange(found.Right).OrderBy(offer => offer.Place, StringComparer.Ordinal);
            // With no offers the list is empty, but the file is still written, since the partial
            // method needs a body.
            output.AddSource("DebugMenuTable.g.cs", $$"""
                #nullable enable
                namespace {{Menu}};

                internal static partial class DebugMenuTable
                {
                    private static partial DebugMenuOffer[] Write() =>
                    [
                        {{string.Join("\n        ", offers.Select(offer => offer.Code))}}
                    ];
                }

                """);
        });

        IncrementalValueProvider<System.Collections.Immutable.ImmutableArray<(string Place, string Code)>> Find(string attribute) =>
            context.SyntaxProvider.ForAttributeWithMetadataName($"{Menu}.{attribute}", (_, _) => true, (found, _) => Write(found)).Collect();
    }

    private static (string Place, string Code) Write(GeneratorAttributeSyntaxContext found)
    {
        // The cast relies on the attributes being applied to methods only.
        var method = (IMethodSymbol)found.TargetSymbol;
        var attribute = found.Attributes[0];
        var arguments = string.Join(", ", attribute.ConstructorArguments.Select(argument => argument.ToCSharpString()));
        // A dropdown names the method that knows its choices after its order.
        var choices = attribute.ConstructorArguments is [_, { Value: string name }, { Value: string }, ..]
            ? method.ContainingType.GetMembers(name).OfType<IMethodSymbol>().FirstOrDefault()
            : null;
        // Lines count from 0 and are padded because the keys are compared as text: the tenth line
        // gives 00009 and the eleventh 00010, while a bare 10 would sort before 9. Leaving out the
        // folder makes the order independent of where the sources lie.
        var place = method.Locations[0].GetLineSpan();
        return ($"{Path.GetFileName(place.Path)}:{place.StartLinePosition.Line:D5}",
            $"new(new {attribute.AttributeClass!.ToDisplayString(s_format)}({arguments}), {Handle(method)}, {(choices == null ? "null" : Handle(choices))}),");
    }

    /// <summary>
    /// An instance method Give(int count) of Shop is called as
    /// ((global::Shop)target!).Give((int)arguments[0]!). Arguments must therefore come in the order
    /// of the parameters, and value types boxed as exactly their type, as a boxed long can't be
    /// cast to int. The method must be accessible from the generated class.
    /// </summary>
    private static string Handle(IMethodSymbol method)
    {
        var owner = method.ContainingType.ToDisplayString(s_format);
        var call = $"{(method.IsStatic ? owner : $"(({owner})target!)")}.{method.Name}"
            + $"({string.Join(", ", method.Parameters.Select((parameter, i) => $"({parameter.Type.ToDisplayString(s_format)})arguments[{i}]!"))})";
        var parameters = string.Join(", ", method.Parameters.Select(parameter => $"new(\"{parameter.Name}\", typeof({parameter.Type.ToDisplayString(s_format)}))"));
        // A void method gets null as its return type and a lambda that returns null, so both kinds
        // fit the same delegate.
        return $"new(\"{method.Name}\", typeof({owner}), {(method.IsStatic ? "true" : "false")}, [{parameters}], "
            + (method.ReturnsVoid
                ? $"null, static (target, arguments) => {{ {call}; return null; }})"
                : $"typeof({method.ReturnType.ToDisplayString(s_format)}), static (target, arguments) => {call})");
    }
}
