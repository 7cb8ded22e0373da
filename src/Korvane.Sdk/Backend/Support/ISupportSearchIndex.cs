/*
 * Builds a search index without the previous one that ISupportSearchIndexFeature takes.
 */
namespace Vexo.Sdk;

public interface ISupportSearchIndex
{
    byte[] BuildSupportSearchIndex();
}
