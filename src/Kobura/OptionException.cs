namespace Kobura;

public sealed class OptionException(string message) : Exception(message);
