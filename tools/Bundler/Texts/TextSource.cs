/*
 * Pairs a text with the line that its problems name.
 */
namespace Bundler.Texts;

using Bundler.Source;

internal readonly record struct TextSource(SourceLine Line, string Text);
