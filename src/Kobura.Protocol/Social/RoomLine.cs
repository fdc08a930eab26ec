namespace Kobura.Protocol.Social;

/// <summary>A line in the chat of a room. The server reads and cleans each line, and drops lines with forbidden words.</summary>
public static class RoomLine
{
    /// <summary>Name of the call for a line. Its arguments are the text and the name of its colour.</summary>
    public const string Deed = "speak";

    /// <summary>Name of the call for a ready line. Its arguments are an index in the table "quick-lines" and the name of a colour.</summary>
    public const string ReadyDeed = "speak quickly";

    public const int MostLetters = 200;

    public const int MostLettersWithTags = 500;
}
