using Kobura.Engine;
using Kobura.Game.Places.Maps;
using Kobura.Game.Player;
using Kobura.Game.Story;
using Kobura.Stage;
using Kobura.Stage.Interface;

namespace Kobura.Game.Combat;

/// <summary>Where the edition is about straw puppets, the player is told how it begins, and what there is besides.</summary>
[PartOf(Home.OwnAvatar)]
public sealed class PuppetLesson : AvatarPart
{
    protected override void OnStart()
    {
        base.OnStart();
        if (Journey.To(World.ActiveScene.Name)?.IsFirst() == true)
        {
            StartRoutine(Lead());
        }
    }

    private IEnumerable<Wait> Lead()
    {
        var play = Object.Get<PuppetPlay>()!;
        var log = World.First<RangeLog>();
        (QuestHint Hint, Func<bool> IsDone)[] steps =
        [
            (new("The trophy beside the clock calls them, and tells what to try.", "") { Title = PuppetPlay.CallTitle }, () => play.HasCalled),
            (new($"Arms and head come off soonest, and count most. With your own eyes (\"{Controls.Hint(World.Input, "OwnEyes")}\") each hit takes a part off.", "")
                { Title = "Weaken a puppet" }, () => play.HasWeakened),
            (new("Each further hit may offer a joke that ends it. \"How to finish a puppet\" among the skills can offer it after each hit.", "")
                { Title = "Finish a puppet" }, () => play.HasFinished),
            (new("From the numbered stands one splashes ghosts and bottles.", "Place_Stand_3") { Title = "Try a stand" }, () => log is not { Count: < RangeLog.Kept }),
            (new("The trophy beside the clock has a list of ideas.", "") { Title = "Look at what one can try" }, () => World.Interface.Screen<PuppetChallenges>() is not null),
        ];
        foreach (var (hint, isDone) in steps)
        {
            QuestManager.Instance.Visit(hint, () => !IsDestroyed && !isDone());
            yield return Wait.Until(isDone);
        }
    }
}
