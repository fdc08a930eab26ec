namespace Kobura;

/// <summary>The command line asks for something impossible. The message tells the player what.</summary>
public sealed class OptionException(string message) : Exception(message);
