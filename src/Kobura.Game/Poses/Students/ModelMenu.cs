/*
 * Runs the menu for a posing student. The student command and the Back prompt both lead to Open,
 * which starts the PhotoModel and only then opens the screen. OnFrame waits until the model is on,
 * turns the camera once, and closes the menu when the model ends or is destroyed.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Npc;
using Kobura.Game.Player;
using Kobura.Game.Story;
using Kobura.Stage;
using Kobura.Stage.Interface;

namespace Kobura.Game.Poses;

/// <summary>Arranges a student for a picture: movements, poses, position and direction.</summary>
[Screen("model")]
public sealed partial class ModelMenu : SideMenu
{
    [Listed]
    private static readonly StudentCommand Command = new("Arrange for a photo", "pose", static student => Open(student));

    /// <summary>A prompt that leads back to this menu. A talk with the student would end the pose.</summary>
    [Listed]
    private static readonly Prompt Back = new(AllStaticMemberVariable.Tag.RESPAWN, static (_, who) => !IsModel(who) ? ""
        : IsShown(who) ? "Poses for you"
        : Command.Text, static (_, who) => Open(who))
    {
        RangeMetres = 3.5f,
        MiddleHeightMetres = 1.1f,
        CostBonus = 0.8f,
        NeedsSameRoom = true,
        HasAction = static who => !IsShown(who),
        SecondLine = static who => TranslationManager.Instance.Translate(IdentityCard.KnownName(who.Name)),
    };

    // Shares of the view's width: the edges of the part that the menu leaves free, and the width of the avatar.
    private const float FreeLeftShare = 0.06f, FreeRightShare = 0.56f, AvatarWidthShare = 0.07f;

    // Sideways distance between avatar and student, as a share of the student's distance to the camera.
    private const float SidewaysShare = 0.23f;

    private const float CameraMetres = 3.6f;

    /// <summary>
    /// Tells a model that has not started yet from one that has ended, as IsOn is false for both.
    /// </summary>
    private bool _hasBegun;

    /// <summary>The posing student; set before the screen opens.</summary>
    public PhotoModel? Model { get; set; }

    protected override string Title => Model?.Object.Name ?? "Arrange for a photo";

    protected override string Icon => "pose";

    private static Transform? Player => Kobura.Game.Player.Avatar.Own(GameState.World)?.Transform;

    /// <summary>
    /// Null if no model is set or no other one is on.
    /// </summary>
    private PhotoModel? NearestOtherModel => Model is not { } model
        ? null
        : World.All<PhotoModel>().Where(m => m != model && m.IsOn).MinBy(m => Vector3.Distance(m.Transform.Position, model.Transform.Position));

    private static bool IsModel(SceneObject who) => who.Get<PhotoModel>() is { IsOn: true };

    private static bool IsShown(SceneObject who) => who.World.Interface.Screen<ModelMenu>()?.Model?.Object == who;

    /// <summary>
    /// Also runs for a student who is already posing, when the player returns by the prompt;
    /// GetOrAdd then finds the existing component.
    /// </summary>
    private static void Open(SceneObject student)
    {
        var model = student.GetOrAdd<PhotoModel>();
        if (model.Begin())
        {
            ActionMenu.Instance.CloseList();
            student.World.Interface.Open<ModelMenu>(menu => menu.Model = model);
        }
        else
        {
            student.World.Interface.Notice("They have no time now", Roles.Failure);
        }
    }

    protected override void OnFrame(float seconds)
    {
        base.OnFrame(seconds);
        if (Model is { IsDestroyed: true } || (_hasBegun && Model is { IsOn: false }))
        {
            Close();
            return;
        }

        if (!_hasBegun && Model is { IsOn: true })
        {
            // Set whether or not LookAt can turn the view, so the camera is adjusted only once and
            // the player may move it afterwards.
            _hasBegun = true;
            LookAt(Model.Transform);
        }

        _still.Selected = Model is { IsStill: true };
        _beside.Visible = NearestOtherModel is not null;
    }

    protected override void OnHidden()
    {
        // Passing through people is meant for arranging the picture only, so it ends with the
        // menu.
        StandClose(false);
        base.OnHidden();
    }

    private static void StandClose(bool on) => Player?.Object.Get<CharacterBody>()?.PassesPeople = on;

    /// <summary>
    /// Turns the view so that the student appears beside the avatar in the part the menu leaves
    /// free. It works only in the shoulder view.
    /// </summary>
    private void LookAt(Transform who)
    {
        if (World.First<FollowCamera>() is not { View: CameraView.Shoulder } view || Player is not { } player || UIOptions.Instance.mainCamera1 is not { } eye)
        {
            return;
        }

        float aspect = Interface.Size.X / Interface.Size.Y;
        var (seen, own) = (eye.ToView(who.Position, aspect), eye.ToView(player.Position, aspect));
        var way = (who.Position - player.Position) with { Y = 0f };
        float far = way.Length();
        // Below 0.3 m the direction is too uncertain to use. Otherwise the view turns only if
        // needed: the student has no positive depth, is outside 6 to 56 % of the width, or is less
        // than 7 % of it away from the avatar.
        if (far > 0.3f && (seen is not { Z: > 0f, X: > FreeLeftShare and < FreeRightShare } || MathF.Abs(seen.X - own.X) < AvatarWidthShare))
        {
            // The wanted sideways distance is 0.23 of the way from camera to student, taken as 3.6
            // m plus far; divided by far it is the sine of the angle at the avatar. At 2 m that is
            // 0.644, about 40 degrees. At 1 m it would be 1.058, so the cap at 1 gives 90 degrees
            // where Asin would return NaN.
            float aside = MathF.Asin(MathF.Min(1f, SidewaysShare * (CameraMetres + far) / far)) * 180f / MathF.PI;
            view.Turn(Angles.Difference(view.Transform.WorldAngles.Y, Angles.FromRotation(Angles.Look(way)).Y + aside));
        }
    }

    private void Grow(float by)
    {
        // Only a real refusal gives a notice: without a model the result is null, which does not
        // equal false.
        if (Model?.Grow(by) == false)
        {
            Interface.Notice(by > 0f ? "This is the largest size" : "This is the smallest size");
        }
    }

    private void LetGo()
    {
        Model?.LetGo();
        Close();
    }
}
