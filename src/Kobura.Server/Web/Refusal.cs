namespace Kobura.Server.Web;

/// <summary>Refuses a request with a message for the player.</summary>
public sealed class Refusal(string message) : Exception(message);
