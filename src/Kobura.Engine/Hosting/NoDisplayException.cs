namespace Kobura.Engine;

/// <summary>There is no screen on which a window could open.</summary>
public sealed class NoDisplayException() : Exception("There is no display to open a window on");
