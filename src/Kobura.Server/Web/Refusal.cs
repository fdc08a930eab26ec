namespace Kobura.Server.Web;

/// <summary>Ends an action without any change. The player reads the message.</summary>
public sealed class Refusal(string message) : Exception(message);
