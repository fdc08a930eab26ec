/*
 * Stacks the logo and the word of the running edition below it. The word is read in the
 * constructor, so a title that already exists doesn't follow a later change of edition.
 */
using Kobura.Engine;
using Kobura.Stage;
using Kobura.Stage.Interface;

namespace Kobura.Game.Start;

public sealed class EditionTitle : Column
{
    public EditionTitle(float height)
    {
        (Gap, Across) = (0f, Align.Start);
        Children.Add(new Logo { Height = height });
        if (Word.Length > 0)
        {
            Children.Add(new Label(Word, Roles.Title) { Wrap = false, Margin = new Edges(8f, 0f, 0f, 0f) });
        }
    }

    /// <summary>
    /// The first flag that is true wins; with none, the constructor leaves the label out.
    /// </summary>
    private static string Word =>
        AllStaticMemberVariable.BUILD_KX ? "Tokaze High"
        : AllStaticMemberVariable.BUILD_VW ? "Village"
        : AllStaticMemberVariable.BUILD_YH ? "Heights"
        : AllStaticMemberVariable.BUILD_QVR ? "Mysteries"
        : AllStaticMemberVariable.BUILD_QEV ? "Heroes"
        : "";
}
