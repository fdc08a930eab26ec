using System.Text;
using Kobura.Engine;

namespace Kobura.GameTests;

/// <summary>Answers web actions with replies that a test sets, and remembers the requests. Actions without a reply fail.</summary>
public sealed class PlayedServer : IWebRequests
{
    public Dictionary<string, string> Replies { get; } = [];

    public List<Dictionary<string, string>> Requests { get; } = [];

    /// <summary>By action. An action is answered only after its task has ended.</summary>
    public Dictionary<string, Task> Delays { get; } = [];

    public async Task<WebReply> Post(string address, IEnumerable<KeyValuePair<string, string>> fields, float timeoutSeconds = 20f)
    {
        var form = fields.ToDictionary();
        form["address"] = address;
        Requests.Add(form);
        if (Delays.TryGetValue(form["func"], out var answers))
        {
            await answers.ConfigureAwait(false);
        }

        return Replies.TryGetValue(form["func"], out string? text) ? new WebReply(true, Encoding.UTF8.GetBytes(text)) : WebReply.Failed;
    }
}
