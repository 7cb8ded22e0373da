/*
 * Sets segmentation values by type; an int argument picks the long overload, a float the double
 * one.
 */
namespace Vexo.Sdk;

public interface ISegmentationService
{
    void SetValue(string key, long value);

    void SetValue(string key, double value);

    void SetValue(string key, string value);

    void SetValue(string key, DateTime value);

    void SetValue(string key, bool value);
}
