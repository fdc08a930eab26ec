namespace Kobura.Protocol;

/// <summary>How the server refuses a request at which it hasn't even looked. Asked again later, it may well agree.</summary>
public static class Unheard
{
    public const string Busy = "Too many requests, please wait a moment";
}
