using System.Globalization;
using System.Numerics;
using Kobura.Engine;
using Kobura.Protocol.Texts;

namespace Kobura.Game.Story;

/// <summary>An area on which something happens as soon as a person enters it.</summary>
/// <param name="Name">Also the name of the thing that is used here, or of the conversation that begins.</param>
/// <param name="Visitor">The person who must enter; empty for the player.</param>
/// <param name="Speaker">The speaker when the player enters; empty for the area itself.</param>
public sealed record StoryGround(string Name, string Scene, Vector3 At, float Width, float Depth, string Visitor = "", Script? Condition = null, string Speaker = "")
{
    internal static StoryGround Read(TextLine row, Scripts scripts)
    {
        float[] at = [.. row[2].Split(' ').Select(static n => float.Parse(n, CultureInfo.InvariantCulture))];
        return new(
            row[0], row[1], new Vector3(at[0], at[1], at[2]), at[3], at[4], row[3],
            row[4].Length > 0 ? scripts.Compile("return " + row[4], $"Ground \"{row[0]}\"") : null, row[5]);
    }
}
