/*
 * Shows people of the story in the map, as the server has them stored in the chosen set. On
 * opening it asks for the people to choose from and for the sets; the reply about the sets selects
 * one and loads its people. Each change is sent through Change, whose reply brings the list of
 * people to show, and Show then destroys the old figures and builds new ones from it. Figures in
 * _shown and records in _there belong together by the record's id, and Arrange puts the figures
 * back where their records say.
 */
using System.Globalization;
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Customization;
using Kobura.Game.Player;
using Kobura.Protocol.Mysteries;
using Kobura.Stage;
using Kobura.Stage.Interface;
using Kobura.Stage.People;
using static Kobura.Protocol.Mysteries.QVR_NPC_Jsons;

namespace Kobura.Game.Mysteries;

/// <summary>Lets administrators place people of the story in the map to look at them. The server stores them in sets.</summary>
[Screen("story-showcase")]
public sealed partial class SchoolExtraManager : SideMenu
{
    private const string Tag = "QVR/Showcase";

    /// <summary>Metres between two people of a row.</summary>
    private const float moveRight = 1f;

    private const float AloneSeconds = 5.5f;

    private const float SideMetres = 1.2f;

    internal static readonly MenuDoor Entrance = new("story-showcase", "Showcase", "people");

    /// <summary>
    /// The figures by the id of their record. It can hold fewer entries than _there, as Show skips
    /// records whose person isn't known.
    /// </summary>
    private readonly Dictionary<int, SceneObject> _shown = [];
    private IReadOnlyList<JSONQVRNPC> _people = [];
    private IReadOnlyList<JSONNPCExtra> _sets = [];
    /// <summary>
    /// The records of the last good reply, and so the places to which Arrange returns everybody.
    /// </summary>
    private IReadOnlyList<JSONNPCExtraUser> _there = [];

    // Any change ends the showing of people one by one.
    private int _changes;

    protected override string Title => Entrance.Title;

    protected override string Icon => Entrance.Icon;

    protected override float PanelWidth => 520f;

    protected override bool IsHigh => true;

    private static Transform Player => Avatar.Own(GameState.World)!.Transform;

    private static string Set => MysteryBook.Instance.Showcase.ToString(CultureInfo.InvariantCulture);

    public void OnClick_Add()
    {
        // Choice 0 is "Who?", so choice 3 means _people[2].
        if (_person.Index > 0)
        {
            Put(0, _people[_person.Index - 1].ID, 2, Player.Position, Angles.FromRotation(Player.Rotation));
        }
        else
        {
            Interface.Notice("Choose somebody first");
        }
    }

    public void OnClick_AddAll()
    {
        var at = Player.Position;
        foreach (var person in _people)
        {
            Put(0, person.ID, 2, at, Angles.FromRotation(Player.Rotation));
            // The row runs backwards from where the player stood at the click: the first person is
            // on that spot, the third 2 metres behind it.
            at -= Player.Forward * moveRight;
        }
    }

    /// <summary>Shows each person alone for some seconds, beside the player, where no panel covers the view.</summary>
    public void OnClick_Load_ID_CARD_PERSPECTIVE()
    {
        // The routine remembers its own number. Raising the count also ends a showing that is
        // still running, so two never move the figures at once.
        int number = ++_changes;
        StartRoutine(Steps());

        IEnumerable<Wait> Steps()
        {
            foreach (var person in _shown.Values.ToArray())
            {
                foreach (var other in _shown.Values)
                {
                    other.ActiveSelf = other == person;
                }

                var eye = UIOptions.Instance.mainCamera1!.Transform;
                // Without the height the person stays level with the player, even if the camera
                // looks up or down.
                var away = Vector3.Normalize(eye.Forward with { Y = 0f });
                // From the player's spot this goes 1.2 metres to the camera's left and one metre
                // towards the camera, and turns the person against the direction of view.
                person.Transform.SetPositionAndRotation(Player.Position - (eye.Right * SideMetres) - away, Angles.Look(-away));
                yield return Wait.Seconds(AloneSeconds);
                // After a change the figures have been built and arranged anew or belong to a
                // newer showing, so this one stops without touching them.
                if (number != _changes)
                {
                    yield break;
                }
            }

            // Makes everybody visible again and undoes the moves, which were never sent to the
            // server.
            Arrange();
        }
    }

    protected override void OnShown()
    {
        base.OnShown();
        WebApi.Ask(this, "getAll_QVR_NPCs", null, reply =>
        {
            _people = Records.TryFromJson<JSONQVRNPCs>(reply.Text)?.jsonQVRNPCs ?? [];
            _person.Options = ["Who?", .. _people.Select(static p => p.npc_name)];
        });
        ChangeSets("getExtra_QVR_NPCs_Showcase");
    }

    protected override void OnHidden()
    {
        base.OnHidden();
        // During a showing only one person is active and stands beside the player, so everybody is
        // put back on leaving.
        Arrange();
    }

    private void ChangeSets(string action, params ExtraParam[] fields) => WebApi.Ask(this, action, fields, reply =>
    {
        // An unreadable reply keeps the sets and the choice as they were.
        if (Records.TryFromJson<JSONNPCExtras>(reply.Text) is not { } told)
        {
            Interface.Notice(reply.Message.Length > 0 ? reply.Message : ApiReply.GeneralError, Roles.Failure);
            return;
        }

        _sets = told.jsonNPCExtras;
        _set.Options = ["No name", .. _sets.Select(static s => s.name)];
        if (action.StartsWith("insert", StringComparison.Ordinal))
        {
            _name.SetSilently("");
            // The new set is taken to be the last one of the reply, which therefore mustn't be
            // empty after an insert.
            MysteryBook.Instance.Showcase = _sets[^1].id;
        }

        // Option 0 is "No name", so places shift by one. With sets 4, 7 and 9 and set 7
        // remembered, the index is 1 and the choice 2. A set that isn't found gives -1 and so
        // choice 0.
        int chosen = 1 + _sets.Index().FirstOrDefault(static s => s.Item.id == MysteryBook.Instance.Showcase, (-1, null!)).Index;
        _set.SetSilently(chosen);
        _deleteSet.Enabled = chosen > 0;
        // Forgets a set that is no longer there. This has to come before Load, which sends the
        // remembered number.
        MysteryBook.Instance.Showcase = chosen > 0 ? _sets[chosen - 1].id : 0;
        Load();
    });

    private void Load() => Change("fetch_QVR_NPCs_Showcase");

    private void Put(int id, int person, int idle, Vector3 at, Vector3 turn)
    {
        Change("update_QVR_NPCs_Showcase",
            new("showcase_id", "11"), new("idle", $"{idle}"), new("id", $"{id}"), new("npcId", $"{person}"),
            new("posx", Four(at.X)), new("posy", Four(at.Y)), new("posz", Four(at.Z)),
            new("rotx", Four(turn.X)), new("roty", Four(turn.Y)), new("rotz", Four(turn.Z)));

        static string Four(float number) => number.ToString("F4", CultureInfo.InvariantCulture);
    }

    /// <summary>
    /// Each request names the set and the outfit, so the caller adds only what is special to its
    /// action.
    /// </summary>
    private void Change(string action, params ExtraParam[] fields) => WebApi.Ask(this, action, [new("extra_id", Set), new("position", $"{_outfit.Index}"), .. fields], reply =>
    {
        if (Records.TryFromJson<JSONNPCExtraUsers>(reply.Text) is { } told)
        {
            // Counts before the figures are replaced, so that a running showing ends instead of
            // moving destroyed ones.
            _changes++;
            Show(told.jsonNPCExtraUsers);
        }
        else
        {
            Interface.Notice(reply.Message.Length > 0 ? reply.Message : ApiReply.GeneralError, Roles.Failure);
        }
    });

    private void Show(IReadOnlyList<JSONNPCExtraUser> people)
    {
        _there = people;
        Clear();
        foreach (var record in people)
        {
            if (StoryPeople.Find(record.npc_key) is not { } who)
            {
                continue;
            }

            var person = World.Create(who.Name);
            person.Tag = Tag;
            person.Dress(StoryPeople.Look(who, record.base64_content));
            string idle = $"idle-{record.idle}";
            // A record with idle 2 plays "idle-2". If no movement has that name, the person is
            // left without one.
            if (Movements.Names.Contains(idle))
            {
                person.Get<Animator>()?.Play(idle);
            }

            _shown[record.id] = person;
        }

        Arrange();

        // The rows aren't rebuilt while somebody types into one of them.
        if (Interface.Focused is not TextField { IsShown: true } field || !_numberFields.Contains(field) || people.Count != _rows.Children.Count)
        {
            // If the number of people has changed, the rows are rebuilt even during typing, as
            // they'd no longer match the records.
            ShowRows();
        }
    }

    private void Arrange()
    {
        foreach (var record in _there)
        {
            if (_shown.TryGetValue(record.id, out var person))
            {
                person.ActiveSelf = true;
                person.Transform.SetPositionAndRotation(new(record.pos_x, record.pos_y, record.pos_z), Angles.ToRotation(record.rot_x, record.rot_y, record.rot_z));
            }
        }
    }

    private void Clear()
    {
        // Searches by tag, so Show has to tag each figure it creates. The result is copied before
        // anything in it is destroyed.
        foreach (var person in World.FindAllTagged(Tag).ToArray())
        {
            person.Destroy();
        }

        _shown.Clear();
    }
}
