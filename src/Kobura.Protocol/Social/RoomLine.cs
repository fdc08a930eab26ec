namespace Kobura.Protocol.Social;

/// <summary>A line that somebody writes to the room. The rooms service reads each one, cleans it, and drops what may not be said.</summary>
public static class RoomLine
{
    /// <summary>Name of the call. Its arguments are the text and the name of its colour.</summary>
    public const string Deed = "speak";

    public const int Longest = 200;

    /// <summary>The same with the tags of its stickers.</summary>
    public const int LongestWithTags = 500;
}
