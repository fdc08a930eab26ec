/*
 * Lets the player pick up a fainted student, carry them and lay them down, or bring them to the
 * infirmary. OnFrame looks for a student in reach and starts Carry on the key press. The
 * engagement owns the state: its Begins adds the Carried component and its Ends removes it, so
 * every way of stopping goes through Engagements.End.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Npc;
using Kobura.Game.Player;
using Kobura.Stage;

namespace Kobura.Game.Interactions;

[PartOf(Home.OwnAvatar)]
public sealed class CarryingFallen : AvatarPart, IInHands
{
    internal static readonly Engagement Kind = new("carries a student", Bars.Posture | Bars.Hands, Bars.Posture | Bars.Hands) { EndButton = "CANCEL" };

    private const float ReachMetres = 2f;

    private const float InfirmaryMetres = 4f;

    private const float SearchPauseSeconds = 0.3f;

    private static readonly (string, string)[]
        FoundKeys = [("Carry", "Carry")],
        CarryKeys = [("MenuCANCEL", "Lay down")];

    [Listed]
    private static readonly KeyHints Hints = new(static avatar => avatar.Get<CarryingFallen>() is { _foundStudent: not null } ? FoundKeys : null);

    public SceneObject? Student => _carried is { IsDestroyed: false } carried ? carried.Object : null;

    /// <summary>
    /// Refreshed only at each search, so it can be up to 0.3 seconds old; Carry therefore checks
    /// the student again.
    /// </summary>
    private SceneObject? _foundStudent;
    private Carried? _carried;
    private float _secondsUntilSearch;

    int IInHands.Rank => _carried is null ? 0 : 30;

    IReadOnlyList<(string Action, string Text)> IInHands.Keys => CarryKeys;

    void IInHands.Use()
    {
    }

    void IInHands.PutDown() => Engagements.End(Kind);

    public void Carry(SceneObject student)
    {
        // A student who is up again, or already in somebody's arms, can't be picked up.
        if (!FallingOver.IsDown(student) || student.Get<Carried>() is not null)
        {
            return;
        }

        Engagements.Begin(Kind with
        {
            With = student,
            Begins = () =>
            {
                FallingOver.TakeOver(student);
                _carried = student.Add(new Carried { By = Object });
                Body.setAnimationBool("action/CradleA", true);
                Tell(World.Find("Place_Infirmary") is null ? "" : "The infirmary is on the ground floor");
            },
            Ends = () =>
            {
                Body.setAnimationBool("action/CradleA", false);
                var was = _carried;
                // Cleared before Destroy, because Carried ends this same engagement when it is
                // destroyed and must find nothing left to remove.
                _carried = null;
                was?.Destroy();
            },
        });
    }

    protected override void OnFrame(float seconds)
    {
        _secondsUntilSearch -= seconds;
        if (_secondsUntilSearch <= 0f)
        {
            _secondsUntilSearch = SearchPauseSeconds;
            // No search while carrying, which also hides the "Carry" hint.
            _foundStudent = _carried is null ? Fallen() : null;
            if (_carried is { Object: var student } && World.Find("Place_Infirmary") is { } infirmary && Acts.IsNear(infirmary.Transform.Position, Transform.Position, InfirmaryMetres))
            {
                Engagements.End(Kind);
                // Lift comes after the end of the engagement, since laying the student down marks
                // them as fallen again. The pattern above keeps the student in a local variable,
                // as ending clears _carried.
                FallingOver.Lift(student);
                SchoolLog.Note(student, "was carried to the infirmary");
            }
        }

        if (_foundStudent is { IsDestroyed: false } near && World.Input.WasPressed("Carry"))
        {
            Carry(near);
        }
    }

    [MenuRows("STUDENT", Order = -1)]
    private IEnumerable<ActionRow> Rows(SceneObject student) =>
        FallingOver.IsDown(student) ? [new("Help up", () => FallingOver.Lift(student), "friend"), new("Carry", () => Carry(student), "plus")] : [];

    private SceneObject? Fallen()
    {
        // Takes the first fallen student within 2 metres, not the nearest; squared distances spare
        // the root.
        foreach (var mind in World.Live<Mind>())
        {
            if (Vector3.DistanceSquared(mind.Transform.Position, Transform.Position) < ReachMetres * ReachMetres && FallingOver.IsDown(mind.Object))
            {
                return mind.Object;
            }
        }

        return null;
    }
}
