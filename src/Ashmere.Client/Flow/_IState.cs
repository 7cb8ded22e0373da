namespace Ashmere.States;

/// <summary>What the state machine sees of a state.</summary>
internal interface _IState
{
    HFSM owner { set; }

    IEnumerator onEnter();

    IEnumerator onExit();
}
