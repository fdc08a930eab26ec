/*
 * An exception type that adds only its name to the message.
 */
namespace Kobura.Engine;

public sealed class NoDisplayException(string message) : Exception(message);
