/*
 * Picks the title of the running edition from the build flags and makes a large label of it.
 */
using Kobura.Engine;
using Kobura.Game.Foundation;

namespace Kobura.Game.Interface;

/// <summary>What each edition calls itself.</summary>
public static class EditionTitle
{
    /// <summary>For the window's first screens.</summary>
    public static Label Label() => new(Text, Roles.Display) { Rich = true, TextSize = 40f };

    /// <summary>
    /// The first flag that is set wins, and with none it is plain "Kobura". The size and colour
    /// tags need the label's Rich to be on.
    /// </summary>
    private static string Text =>
        AllStaticMemberVariable.BUILD_VW ? "Kobura Village\n<size=20><color=#FF4FC3>Build, dress up and explore</color></size>"
        : AllStaticMemberVariable.BUILD_YH ? "Kobura Heights"
        : AllStaticMemberVariable.BUILD_QVR ? "Kobura Mysteries"
        : AllStaticMemberVariable.BUILD_QEV ? "Kobura Heroes"
        : "Kobura";
}
