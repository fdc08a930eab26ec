namespace Kobura.Engine;

/// <summary>There is no screen on which a window could open; the message says what is missing.</summary>
public sealed class NoDisplayException(string message) : Exception(message);
