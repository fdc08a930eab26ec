namespace Kobura;

/// <summary>The command line asks for something that can't be; the message tells the player what.</summary>
public sealed class OptionException(string message) : Exception(message);
