/// <summary>Hears what the animation of its object has come to.</summary>
public interface IAnimatorEventReceiver
{
    void ReceiveEvent(string evt);
}
