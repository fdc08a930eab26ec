/*
 * Shows the identity card of one person from the school, and supplies the names under which people
 * are displayed. Show finds the person and opens the screen, and Build reads that person's data
 * when it makes the card. KnownName and NameWithRole also serve callers that only need a text.
 * They change what is displayed, while lookups go on using the name that was passed in.
 */
using Kobura.Engine;
using Kobura.Game.Customization;
using Kobura.Game.Customization.Dressing;
using Kobura.Game.Npc;
using Kobura.Stage;
using Kobura.Stage.Interface;
using Kobura.Stage.People;

namespace Kobura.Game.Story;

[Screen("identity-card")]
public sealed class IdentityCard : Screen
{
    /// <summary>
    /// Build indexes this table without a fallback, so each need that a person can prefer must have
    /// an entry or the card throws. A person without a preferred need gets "Surprises" instead.
    /// </summary>
    private static readonly Dictionary<Need, string> Pleasures = new()
    {
        [Need.HUNGER] = "A good meal",
        [Need.THIRST] = "Cold drinks",
        [Need.SOCIAL] = "Company",
        [Need.WISDOM] = "Books and lessons",
        [Need.TIRED] = "A comfortable seat",
        [Need.BORED] = "Manga",
    };

    /// <summary>
    /// Show replaces this person as it opens the screen; the default only makes sure that Build has
    /// somebody to draw.
    /// </summary>
    private SchoolPerson _who = SchoolPeople.Girls[0];

    public override ScreenKind Kind => ScreenKind.Dialog;

    /// <summary>
    /// Does nothing if the name belongs to nobody in SchoolPeople.
    /// </summary>
    public static void Show(string name)
    {
        if (SchoolPeople.Find(name) is { } who)
        {
            GameState.World.Interface.Open<IdentityCard>(s => s._who = who);
        }
    }

    /// <summary>
    /// Gives the girl's real name as soon as either the conversation variable is true or the quest
    /// has succeeded; other names come back unchanged. Pass the result to labels only: the save and
    /// SchoolPeople are asked with the unchanged name.
    /// </summary>
    public static string KnownName(string name) =>
        name == "Unknown Girl" && (DialogueManager.Instance.Lua.IsTrue("KnowsHerName")
            || QuestManager.Instance.getQuestState("Unknown Investigation") == QuestState.success) ? "Vedar Vuve" : name;

    /// <summary>
    /// Adds the class after a dot for somebody who has a Mind, isn't a student by nature and is
    /// listed in SchoolPeople. If one of these is missing, the translated name stands alone. The
    /// person is looked up by the object's own name, not by the translated one.
    /// </summary>
    public static string NameWithRole(SceneObject who)
    {
        var texts = TranslationManager.Instance;
        string name = texts.Translate(KnownName(who.Name));
        return who.Get<Mind>() is { Nature: not Nature.Student } && SchoolPeople.Find(who.Name) is { } person ? $"{name} · {texts.Translate(person.Class)}" : name;
    }

    protected override bool UsesEnter => true;

    /// <summary>Most cards appear at the end of a conversation, so the key that continues it also closes the card.</summary>
    protected override bool OnKey(KeyPress key)
    {
        // Space, Enter and E close the card and give true; other keys do nothing here and give
        // false.
        bool goesOn = key.Key is Key.Space or Key.Enter or Key.E;
        if (goesOn)
        {
            Close();
        }

        return goesOn;
    }

    /// <summary>
    /// The gender isn't stored with the person but derived from the usual uniform: a uniform for
    /// the body kind Boy gives "Boy", and anything else gives "Girl".
    /// </summary>
    protected override Widget Build() => new Frame("Identity card", Close, "person")
    {
        Width = 560f,
        Body =
        {
            Children =
            {
                new Column
                {
                    Gap = 12f,
                    Children =
                    {
                        new Panel
                        {
                            Role = Roles.Card,
                            IsAvoidedByNotices = true,
                            Padding = 20f,
                            Children =
                            {
                                new Row
                                {
                                    Gap = 20f,
                                    Children =
                                    {
                                        new FetchedPicture(World.Get<WardrobePictures>().Of(_who), "person")
                                        {
                                            Name = "picture", Width = 150f, Height = 198f, Radius = 12f, Fit = Fit.Cover,
                                        },
                                        new Column
                                        {
                                            Gap = 6f,
                                            Grow = 1f,
                                            Children =
                                            {
                                                new Label(KnownName(_who.Name), Roles.Title), Line("Class", _who.Class),
                                                Line("Gender", Dresser.KindOf(_who.UsualClothes.uniform_KEY) == BodyKind.Boy ? "Boy" : "Girl"), Line("Born", _who.BirthPlace),
                                                Line("Character", _who.Character), Line("Hobby", _who.Hobby),
                                                Line("Likes", _who.PreferredNeed is { } need ? Pleasures[need] : "Surprises"), new Label(_who.Reputation),
                                            },
                                        },
                                    },
                                },
                            },
                        },
                        new Label("All cards lie in the pause menu, under \"Identity cards\".", Roles.Caption) { TextAlign = Align.Center },
                    },
                },
            },
        },
    };

    /// <summary>
    /// The fixed caption width makes the values of all lines start at the same place.
    /// </summary>
    private static Row Line(string what, string text) =>
        new() { Gap = 10f, Children = { new Label(what, Roles.Caption) { Width = 90f }, new Label(text) { Bold = true, Grow = 1f } } };
}
