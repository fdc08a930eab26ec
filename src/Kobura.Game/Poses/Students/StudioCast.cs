/*
 * Shows a menu of students who can be called to the player as picture models. A click on a card
 * goes through Ask to Call, which fetches the student, begins her PhotoModel and places her beside
 * the player, and then a ModelMenu opens for her. The first button starts or stops Parade, a
 * routine that uses the same Call for one student after the other, gives each a movement and lets
 * her go again. The routine is held in _parade, from which both the button's look and its next
 * action follow.
 */
using Kobura.Engine;
using Kobura.Game.Customization.Dressing;
using Kobura.Game.Npc;
using Kobura.Game.Player;
using Kobura.Game.UserContent.Casts;
using Kobura.Stage.Interface;

namespace Kobura.Game.Poses;

/// <summary>Invites students to the photo studio: single ones to arrange, or all in turn.</summary>
[Screen("studio-cast")]
public sealed class StudioCast : SideMenu
{
    /// <summary>
    /// The time until the photo is part of the time per student and must not exceed it, since
    /// Parade waits for the difference: 2.5 s, then 1.5 s.
    /// </summary>
    private const float SecondsPerStudent = 4f, SecondsUntilPhoto = 2.5f;

    private static readonly string[] Poses = ["pose-peace", "pose-heart", "pose-wink", "pose-hero", "wave-small", "pose-cheeks", "salute-wink", "pose-thumb", "blush"];

    private readonly ScrollList _girls = new() { Name = "girls", Grow = 1f };
    private readonly Button _all = new("One after the other", null, Roles.Button, "play") { Name = "in-turn", Grow = 1f };
    private readonly Toggle _photos = new("With a photo of each") { Name = "photo-of-each" };
    /// <summary>
    /// Null until the first parade; a finished or stopped one stays here, so IsDone has to be
    /// checked too.
    /// </summary>
    private Routine? _parade;

    public static MenuDoor Entrance { get; } = new("studio-cast", "Who shall pose?", "people");

    protected override string Title => "Who shall pose?";

    protected override string Icon => "people";

    protected override Widget Content()
    {
        PictureCard.SetCellSize(_girls, hasCaptions: false);
        _girls.Show(SchoolPeople.Girls, girl => new PictureCard(World.Get<WardrobePictures>().Of(girl), "person", girl.Name, "", () => Ask(girl)));
        _all.Clicked = Toggle;
        return new Column
        {
            Gap = 12f,
            Children =
            {
                new Row
                {
                    Gap = 8f,
                    Children =
                    {
                        _all,
                        new Button("", static () => PhoneCameraManager.Instance.OnClick_TakePictureScreenshot(), Roles.Button, "camera")
                        {
                            Name = "take-picture", Tip = "Take a picture",
                        },
                    },
                },
                new Row
                {
                    Gap = 8f,
                    Across = Align.Center,
                    Children =
                    {
                        _photos,
                        new Widget { Grow = 1f },
                        new Button("", () => Open(World, CastsMenu.Entrance, this), Roles.Button, "save") { Name = "casts", Tip = "Keep them as they stand" },
                    },
                },
                _girls,
            },
        };
    }

    protected override void OnFrame(float seconds)
    {
        base.OnFrame(seconds);
        // Set each frame because the parade can also end by itself, without a click.
        _all.Selected = _parade is { IsDone: false };
    }

    /// <summary>Brings a student into the player's view, even one who isn't in the map. Null if she has no time.</summary>
    private PhotoModel? Call(SchoolPerson girl)
    {
        World.First<Residents>()?.Call(girl.Name);
        // Looked up only after the residents were asked to call her, since an absent student may
        // have no Mind in the world before that. If there is still none, the result is null.
        var model = World.All<Mind>().FirstOrDefault(m => m.Object.Name == girl.Name)?.Object.GetOrAdd<PhotoModel>();
        if (model?.Begin() == true && Avatar.Own(World)?.Object is { } player && UIOptions.Instance.mainCamera1 is { } view)
        {
            model.Come(player.Transform.Position, view.Transform);
            return model;
        }

        return null;
    }

    private void Ask(SchoolPerson girl)
    {
        if (Call(girl) is { } model)
        {
            Interface.Open<ModelMenu>(menu => menu.Model = model);
        }
        else
        {
            Interface.Notice("They have no time now", Roles.Failure);
        }
    }

    private void Toggle()
    {
        if (_parade is { IsDone: false } running)
        {
            running.Stop();
        }
        else
        {
            _parade = StartRoutine(Parade());
        }
    }

    private IEnumerable<Wait> Parade()
    {
        for (int i = 0; i < SchoolPeople.Girls.Count; i++)
        {
            // Read before Call, which may bring her into the map and so change the answer. It
            // decides below whether she is removed again.
            bool isGuest = World.First<Residents>()?.AbsentStudents.Contains(SchoolPeople.Girls[i].Name) == true;
            if (Call(SchoolPeople.Girls[i]) is not { } model)
            {
                // A student who has no time is passed over without a wait or a notice.
                continue;
            }

            try
            {
                Interface.Notice(SchoolPeople.Girls[i].Name);
                // The movements repeat when there are more students than the nine listed: index 9
                // takes entry 9 % 9 = 0 again. Students passed over count too, so their movement
                // is skipped with them.
                model.Play(Poses[i % Poses.Length]);
                yield return Wait.Seconds(SecondsUntilPhoto);
                // Read at the moment of the photo, so switching the toggle during the parade takes
                // effect from the next photo.
                if (_photos.Value)
                {
                    PhoneCameraManager.Instance.TakePictureOf(SchoolPeople.Girls[i].Name);
                }

                yield return Wait.Seconds(SecondsPerStudent - SecondsUntilPhoto);
            }
            finally
            {
                // In a finally block, so that she is also let go when the iterator is disposed
                // during a wait. She may have been destroyed meanwhile, and then nothing is left
                // to end.
                if (!model.IsDestroyed)
                {
                    model.LetGo();
                    if (isGuest)
                    {
                        model.Object.Destroy();
                    }
                }
            }
        }
    }
}
