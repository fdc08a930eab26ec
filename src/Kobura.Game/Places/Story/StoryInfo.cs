/*
 * Places an information item that starts a conversation. If the plan names a lock, a StoryInfo on
 * a separate object switches the item on or off at the start and at each quest change.
 */
using Kobura.Engine;
using Kobura.Game.Story;
using Kobura.Stage;

namespace Kobura.Game.Places.Story;

internal sealed class StoryInfo : Component
{
    private string _lockName = "";
    private SceneObject _item = null!;

    public static void AddTo(Scene scene, string label, PlanInfo plan)
    {
        var item = scene.Add($"{label}†{plan.Number}", plan.At);
        item.Tag = AllStaticMemberVariable.Tag.INFORMATION_ITEM;
        item.Add<ConversationTrigger>(t => (t.Conversation, t.Entry) = ("StorymodeItem/" + label, $"{plan.Number}"));
        if (plan.LockName.Length > 0)
        {
            scene.Add("Behind").Add<StoryInfo>(i => (i._lockName, i._item) = (plan.LockName, item));
        }
    }

    protected override void OnStart()
    {
        QuestManager.Instance.Changed += Refresh;
        Refresh();
    }

    /// <summary>
    /// Without this, the quest manager would keep calling Refresh on a destroyed component.
    /// </summary>
    protected override void OnDestroy() => QuestManager.Instance.Changed -= Refresh;

    private void Refresh() => _item.ActiveSelf = StoryLock.IsOpen(_lockName);
}
