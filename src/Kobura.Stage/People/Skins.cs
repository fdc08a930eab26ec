/*
 * Parses the hex codes of the skin colours that looks choose by index, from 0.
 */
using Kobura.Engine;

namespace Kobura.Stage.People;

public static class Skins
{
    public const int Usual = 1;

    public static readonly IReadOnlyList<Color> All = [.. "#FFE3CF #FFDFC8 #FBD0B0 #EBB68F #C58A62 #93603F".Split(' ').Select(Color.FromHex)];
}
