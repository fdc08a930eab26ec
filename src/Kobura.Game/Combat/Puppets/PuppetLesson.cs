/*
 * Leads the player through the steps of a puppet fight, on main maps only. OnStart starts the
 * routine Lead, which hands a hint to QuestManager, waits until its condition holds, ends the hint
 * and takes the next. The conditions read flags from PuppetPlay and from this class that stay set
 * once they are set, so a step done early is over as soon as its turn comes.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Places.Maps;
using Kobura.Game.Player;
using Kobura.Game.Story;
using Kobura.Stage;
using Kobura.Stage.Interface;

namespace Kobura.Game.Combat;

/// <summary>Tells the player how to begin in editions about straw puppets.</summary>
[PartOf(Home.OwnAvatar)]
public sealed class PuppetLesson : AvatarPart
{
    private const float StandRadiusMetres = 3f;

    private bool _hasUsedStand, _hasSeenIdeas;

    protected override void OnStart()
    {
        base.OnStart();
        if (Journey.To(World.ActiveScene.Name)?.IsMainMap() == true)
        {
            StartRoutine(Lead());
        }
    }

    /// <summary>
    /// Looks in every frame, also before the last hint is reached, so that a list of ideas opened
    /// early counts too.
    /// </summary>
    protected override void OnFrame(float seconds) => _hasSeenIdeas |= World.Interface.Screen<PuppetChallenges>() is not null;

    private IEnumerable<Wait> Lead()
    {
        var play = Object.Get<PuppetPlay>()!;
        // The distance is checked at the moment the log changes, so walking past a stand isn't
        // enough.
        World.First<RangeLog>()?.Changed += () => _hasUsedStand |= IsAtStand();
        (QuestHint Hint, Func<bool> IsDone)[] steps =
        [
            (new("The trophy beside the clock calls them, and tells what to try.", "") { Title = PuppetPlay.CallTitle }, () => play.HasCalled),
            (new($"The straw arms and the straw head come off soonest, and count most. With your own eyes (\"{Controls.Hint(World.Input, "OwnEyes")}\") each hit takes a part off.", "")
                { Title = "Weaken a puppet" }, () => play.HasWeakened),
            (new($"Go on hitting it until \"Finish\" lights up below, then go near and press \"{Controls.Hint(World.Input, PuppetPlay.FinishKey)}\".", "")
                { Title = "Finish a puppet" }, () => play.HasFinished),
            (new("From the numbered stands one splashes ghosts and bottles.", "Place_Stand_3") { Title = "Try a stand" }, () => _hasUsedStand),
            (new("The trophy beside the clock has a list of ideas.", "") { Title = "Look at what one can try" }, () => _hasSeenIdeas),
        ];
        foreach (var (hint, isDone) in steps)
        {
            // Each step needs its own variable: the condition given to QuestManager captures it,
            // and setting it to true ends just this hint.
            bool isOver = false;
            QuestManager.Instance.Visit(hint, () => !IsDestroyed && !isOver);
            yield return Wait.Until(isDone);
            isOver = true;
        }
    }

    private bool IsAtStand() => Enumerable.Range(1, PaintRange.StandCount)
        .Any(i => World.Find($"Place_Stand_{i}") is { } stand && Vector3.Distance(stand.Transform.Position, Transform.Position) < StandRadiusMetres);
}
