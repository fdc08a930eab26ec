/*
 * Builds the paper objects of quests: two notes and a music sheet. The drawings are Props shared
 * by the objects built from them. Build gives a paper its hovering and its light, while the
 * bicycle note takes the same drawing but starts a conversation instead.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage;
using Kobura.Stage.Models;

namespace Kobura.Game.Story;

internal static class QuestPapers
{
    private const float Width = 0.24f;
    private const float Height = 0.32f;

    private static readonly Prop Note = new(static m =>
    {
        Draw(m, Palette.Cream);
        // Lines run from the top, at a height of 0.24, down to 0.06. The last is shorter and
        // shifted left, so that its left end stays near that of the others.
        for (int i = 0; i < 6; i++)
        {
            m.Post(Palette.Navy, i == 5 ? -0.04f : 0f, 0.06f + ((5 - i) * 0.036f), 0f, i == 5 ? 0.08f : 0.17f, 0.008f, 0.012f);
        }

        m.Post(Palette.Rose, 0.06f, 0.03f, 0f, 0.045f, 0.045f, 0.014f, 0.006f);
    });

    private static readonly Prop MusicSheet = new(static m =>
    {
        Draw(m, Palette.White);
        for (int i = 0; i < 10; i++)
        {
            // Two staves of five lines: i / 5 picks the stave, i % 5 the line. For i = 7 the
            // height is 0.05 + 0.13 + 0.04 = 0.22. The lines are deeper than the paper and so show
            // on both sides.
            m.Post(Palette.Navy, 0f, 0.05f + (i / 5 * 0.13f) + (i % 5 * 0.02f), 0f, 0.2f, 0.004f, 0.012f);
        }

        for (int i = 0; i < 8; i++)
        {
            // Four notes to a stave. For i = 5 this gives x = -0.025 and a height of 0.185 before
            // the share from Chance.
            var at = new Vector2(-0.075f + (i % 4 * 0.05f), 0.055f + (i / 4 * 0.13f) + (Palette.Chance(i) * 0.05f));
            m.Post(Palette.Navy, at.X, at.Y, 0f, 0.018f, 0.014f, 0.014f, 0.004f);
            m.Post(Palette.Navy, at.X + 0.008f, at.Y, 0f, 0.004f, 0.055f, 0.014f);
        }
    });

    public const string NoteTemplate = "quests/note";
    private const string BicycleNote = "quests/bicycle-note";

    /// <summary>
    /// Covers both note templates; the music sheet doesn't count.
    /// </summary>
    public static bool IsNote(SceneObject thing) => thing.Template is NoteTemplate or BicycleNote;

    [Template(NoteTemplate)]
    public static void BuildNote(SceneObject it) => Build(it, Note);

    [Template(BicycleNote)]
    public static void BuildBicycleNote(SceneObject it)
    {
        Note.Build(it.AddChild("Paper"));
        it.Tag = AllStaticMemberVariable.Tag.INFORMATION_ITEM;
        it.Add<ConversationTrigger>(static t => t.Conversation = "StorymodeItem/Note on a locked bicycle");
    }

    [Template("quests/music-sheet")]
    public static void BuildMusicSheet(SceneObject it) => Build(it, MusicSheet);

    private static void Build(SceneObject it, Prop prop)
    {
        var paper = it.AddChild("Paper");
        prop.Build(paper);
        paper.Add<Hovering>();
        // Sits beside the paper, not below it, so that the light doesn't take part in the paper's
        // hovering.
        it.AddChild("Shine", new Vector3(0f, 0.3f, 0f)).Add<PointLight>(static l => (l.ReachMetres, l.Strength, l.Color) = (1.6f, 0.6f, Color.FromHex("#FFE9A8")));
    }

    private static void Draw(Model m, Color color) => m.Post(color, 0f, 0f, 0f, Width, Height, 0.006f, 0.002f);
}
