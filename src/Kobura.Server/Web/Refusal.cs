namespace Kobura.Server.Web;

/// <summary>Refuses a request. The game gets the reply FAIL†message, and the player can read the message.</summary>
public sealed class Refusal(string message) : Exception(message);
