namespace Ashmere.Model;

/// <summary>A shot that rotlings need not hear.</summary>
public interface IDisableAggro
{
    void DisableAggro();
}
