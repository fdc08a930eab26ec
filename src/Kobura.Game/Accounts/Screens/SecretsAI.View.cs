/*
 * Lays out the secrets screen: a scrolling list, with a state widget beside it that the loading
 * code fills with a spinner or a message. Entry turns one secret from the server into one card,
 * and is handed to the list when the data has come.
 */
using Kobura.Engine;

namespace Kobura.Game.Accounts;

public sealed partial class SecretsAI
{
    private readonly ScrollList _list = new() { Name = "secrets", RowHeight = 84f, Gap = 10f };
    private readonly Widget _state = new();

    protected override Widget Content() => new Widget { Children = { _list, _state } };

    /// <summary>
    /// ReadDataUrl gives null when it gets no texture from the text; the pattern then fails and the
    /// card shows a key icon instead.
    /// </summary>
    private static Panel Entry(JSONTutorials.JSONTutorial secret) => new()
    {
        Role = Roles.Card,
        Padding = 12f,
        Children =
        {
            new Row
            {
                Gap = 14f,
                Children =
                {
                    ReadDataUrl(secret.ImgBase64) is { } picture
                        ? new Image(picture) { Width = 84f, Height = 60f, Fit = Fit.Cover, Radius = 10f }
                        : new Icon("key", 32f),
                    new Column
                    {
                        Gap = 2f,
                        Grow = 1f,
                        Children = { new Label(secret.Name) { Bold = true, Wrap = false }, new Label(secret.Description, Roles.Caption) },
                    },
                },
            },
        },
    };
}
