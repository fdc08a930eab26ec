namespace Kobura.Engine;

/// <summary>Requests to web servers. A failure of any kind is a reply that is not ok; nothing is thrown.</summary>
public interface IWebRequests
{
    /// <summary>Posts a form and gives the answer, or a failure when nothing moves for so many seconds. A large form may take longer in all.</summary>
    Task<WebReply> Post(string address, IEnumerable<KeyValuePair<string, string>> fields, float timeoutSeconds = 20f);
}
