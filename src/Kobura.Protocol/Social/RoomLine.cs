namespace Kobura.Protocol.Social;

/// <summary>A line that somebody writes to the room. The rooms service reads each one, cleans it, and drops what may not be said.</summary>
public static class RoomLine
{
    /// <summary>Name of the call. Its arguments are the text and the name of its colour.</summary>
    public const string Deed = "speak";

    /// <summary>Name of the call by which somebody says a ready line. Its arguments are the line's place in the table of them and the name of its colour.</summary>
    public const string ReadyDeed = "speak quickly";

    /// <summary>Letters of a line.</summary>
    public const int Longest = 200;

    /// <summary>The same with the tags of its stickers.</summary>
    public const int LongestWithTags = 500;
}
