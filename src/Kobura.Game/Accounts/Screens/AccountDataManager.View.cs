/*
 * Builds the account page: name, password, e-mail and gender, followed by the rows for reloading,
 * logging in or out and deleting the account. The widgets that the player types into or presses
 * are fields, so their text and state can be reached after the page is built. Content adds
 * children to several of these fields, so it must run only once per instance, or buttons and rows
 * would be added twice.
 */
using Kobura.Engine;
using Kobura.Stage;
using Kobura.Stage.Interface;

namespace Kobura.Game.Accounts;

public sealed partial class AccountDataManager
{
    /// <summary>
    /// The cap of 30 matches the hint, but the minimum of 3 is mere text here and isn't enforced by
    /// this declaration.
    /// </summary>
    private readonly TextField _name = new("3 to 30 letters and digits") { Name = "account-name", MostLetters = 30, Grow = 1f };
    private readonly Button _changeName = new("Change") { Name = "change-name", Width = 108f };
    /// <summary>
    /// The hint's minimum of 5 characters is not a limit of the field, which only caps the length
    /// at 100.
    /// </summary>
    private readonly TextField _password = new("At least 5 characters") { Name = "account-password", Password = true, MostLetters = 100, Grow = 1f };
    private readonly Button _changePassword = new("Change") { Name = "change-password", Width = 108f };
    private readonly TextField _email = new("name@example.org") { Name = "account-email", MostLetters = 100, Grow = 1f };
    private readonly Button _changeEmail = new("Change") { Name = "change-email", Width = 108f };
    private readonly Label _emailState = new("E-mail", Roles.Caption);
    private readonly Column _emailPart = new() { Gap = 3f };
    private readonly Label _number = new("", Roles.Caption);
    private readonly Button _girl = new("Girl") { Name = "girl", Grow = 1f };
    private readonly Button _boy = new("Boy") { Name = "boy", Grow = 1f };
    private readonly Row _genders = new() { Gap = 10f };
    private readonly Column _leaving = new() { Gap = 2f };
    private readonly ScrollView _content = new();
    /// <summary>
    /// Starts empty and shares its parent with the scrolling content, which leaves it outside the
    /// part that scrolls.
    /// </summary>
    private readonly Widget _state = new();

    /// <summary>
    /// An empty host gives the short title, and any named host adds the warning. The label takes
    /// the text when the page is built, so it doesn't follow a later change of host.
    /// </summary>
    private static string PasswordTitle =>
        GameState.ServerHost.Length == 0 ? "New password" : "New password. Whoever runs this server can read it: use it nowhere else";

    protected override Widget Content()
    {
        // The words passed on differ from the captions, so renaming a button doesn't change the
        // value that ChangeGender receives.
        _girl.Clicked = () => ChangeGender("female");
        _boy.Clicked = () => ChangeGender("male");
        _genders.Children.Add(_girl);
        _genders.Children.Add(_boy);
        _leaving.Children.Add(new ListRow("refresh", "Load it again", "Asks the server what you have", Reload) { MinHeight = 54f });
        _leaving.Children.Add(new ListRow("key", "Log in", "Play with an account that you have already", LogIn) { MinHeight = 54f });
        _leaving.Children.Add(new ListRow("exit", "Log out", "You need name and password to come back", LogOut) { MinHeight = 54f });
        // The row appears only for exactly 1, and the setting is read once, while the page is
        // built.
        if (AllStaticMemberVariable.AISettings.SHOW_DELETE_ACCOUNT_BUTTON() == 1)
        {
            _leaving.Children.Add(new ListRow("trash", "Delete account", "For good, with all that belongs to it", Delete) { MinHeight = 54f });
        }

        // Built by hand rather than with Part, as its caption is the field _emailState, whose text
        // can change later.
        _emailPart.Children.Add(_emailState);
        _emailPart.Children.Add(new Row { Gap = 10f, Children = { _email, _changeEmail } });
        _content.Children.Add(new Column
        {
            Gap = 10f,
            Children =
            {
                Part(new Label("Name", Roles.Caption), new Row { Gap = 10f, Children = { _name, _changeName } }),
                Part(new Label(PasswordTitle, Roles.Caption), new Row { Gap = 10f, Children = { _password, _changePassword } }),
                _emailPart,
                Part(new Label("Gender. Hair and clothes are under \"Looks\"", Roles.Caption), _genders),
                _leaving,
                _number,
            },
        });
        return new Widget { Children = { _content, _state } };
    }

    private static Column Part(Label title, Widget control) => new() { Gap = 3f, Children = { title, control } };
}
