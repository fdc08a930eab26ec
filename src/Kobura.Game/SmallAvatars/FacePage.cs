using Kobura.Engine;
using Kobura.Game.Customization.Dressing;
using Kobura.Game.Foundation;
using Kobura.Game.Interface;
using Kobura.Game.Resources.Saves;

namespace Kobura.Game.SmallAvatars;

/// <summary>Faces and eyes of a small avatar, and the way back to its first look.</summary>
internal sealed class FacePage : Column
{
    [Listed]
    private static readonly LookPage Page = new("Face", static () => AllStaticMemberVariable.BUILD_VW_or_YH, static menu => new FacePage(menu));

    private const int Faces = 5;

    private readonly SideMenu _owner;

    private FacePage(SideMenu owner)
    {
        (_owner, Gap) = (owner, 12f);
        Children.Add(Choice("Eyes", SmallLook.Eyes));
        Children.Add(Choice("Face", SmallLook.Face));
        Children.Add(new Column { Gap = 6f, Children = { new Label("Drawn", Roles.Heading), new DropDown(["Outlined", "Plain", "Material"], (int)Finish.Chosen, chosen => Finish.Choose(owner.World, (FinishKind)chosen)) { Name = "finish" } } });
        Children.Add(new Widget { Grow = 1f });
        Children.Add(new Button("Reset", () => owner.Interface.Ask("Begin anew?", "Your avatar gets the look with which everybody begins.", "Reset", Reset, "Cancel", destroys: true), Roles.Button, "undo") { Name = "reset-look" });
    }

    private Column Choice(string title, string type)
    {
        var row = new Row { Gap = 6f };
        for (int i = 1; i <= Faces; i++)
        {
            int number = i;
            row.Children.Add(new Button($"{i}", null, Roles.Tile)
            {
                Name = $"{type.ToLowerInvariant()}-{i}",
                Grow = 1f,
                Selected = SmallLook.NumberOf(SmallAvatar.Record, type) == i,
                Clicked = () =>
                {
                    AudioManagerArchive.Instance.playAudioClick();
                    SmallLook.Choose(SmallAvatar.Record, type, number);
                    foreach (var (at, each) in row.Children.OfType<Button>().Index())
                    {
                        each.Selected = at + 1 == number;
                    }

                    Show();
                },
            });
        }

        return new Column { Gap = 6f, Children = { new Label(title, Roles.Heading), row } };
    }

    private void Reset()
    {
        SaveGame.Instance.ResetSmallAvatar();
        Show();
    }

    private void Show()
    {
        SaveGame.Instance.autoSaveReturn();
        MenuAvatar.Show(_owner.World);
    }
}
