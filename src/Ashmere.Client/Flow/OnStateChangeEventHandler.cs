namespace Ashmere.States;

public delegate void OnStateChangeEventHandler(string stateName);
