using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Foundation;
using Kobura.Game.Places;
using Kobura.Game.Player;

namespace Kobura.Game.Story;

/// <summary>Reminds the player of what there is to do, at the side of a map, and shows the way for one of the quests.</summary>
[PartOf(Home.Map)]
[Screen("quest-hud")]
public sealed partial class QuestHud : Screen
{
    private const int Most = 3;
    private const float LookEvery = 0.5f;
    private const float Arrived = 4f;
    private const float Edge = 40f;

    private bool _isStale = true;
    private float _untilLook;
    private SceneObject? _target;

    public override ScreenKind Kind => ScreenKind.Hud;

    protected override void OnShown() => QuestManager.Instance.Changed += Forget;

    protected override void OnHidden() => QuestManager.Instance.Changed -= Forget;

    protected override void OnFrame(float seconds)
    {
        if (_isStale)
        {
            _isStale = false;
            _untilLook = 0f;
            var followed = QuestManager.Instance.Followed;
            Show([.. QuestManager.Instance.Active.OrderBy(q => q != followed).Take(Most)]);
        }

        Root.Visible = Interface.Screen<MapHud>() is { IsWhole: true };
        if (Root.Visible && World.Input.WasPressed("Quests") && Interface.Top is null)
        {
            Interface.Open<QuestLog>();
        }
    }

    protected override void OnLateFrame(float seconds)
    {
        _untilLook -= seconds;
        if (_untilLook <= 0f)
        {
            _untilLook = LookEvery;
            string name = QuestManager.Instance.Followed?.Hint(DialogueManager.Instance.Lua.Scripts).Target ?? "";
            _target = name.Length > 0 ? World.Find(name) : null;
            bool isSchool = World.ActiveScene.Name == AllStaticMemberVariable.SCENE_GIRL_QZ;
            _late.Visible = isSchool && name.Length > 0 && _target is null && SchoolClock.Instance.IsNight;
            _away.Visible = !isSchool && name.Length > 0 && _target is null;
        }

        ShowWay();
    }

    /// <summary>A mark over the target, or at the edge of the window that is nearest to it.</summary>
    private void ShowWay()
    {
        _mark.Visible = false;
        if (_target is { IsDestroyed: false } && UIOptions.Instance is { mainCamera1: { } view, targetPlayer: { } player })
        {
            float far = Vector3.Distance(player.Transform.Position, _target.Transform.Position);
            var size = Interface.Size;
            var seen = view.ToView(_target.Transform.Position + new Vector3(0f, 1.9f, 0f), size.X / size.Y);
            var at = new Vector2(seen.X - 0.5f, seen.Y - 0.5f) * size;
            at = seen.Z > 0f ? at : new Vector2(-at.X, size.Y);
            var most = (size / 2f) - new Vector2(Edge);
            _mark.Visible = far > Arrived;
            _mark.Shift = Vector2.Clamp(at, -most, most);
            _far.Text = $"{far:0} m";
        }
    }

    private void Forget() => _isStale = true;
}
