namespace Kobura.Engine;

/// <summary>Requests to web servers. A failure of any kind is a reply that is not ok; nothing is thrown.</summary>
public interface IWebRequests
{
    /// <summary>Posts a form and gives the answer, or a failure when nothing gets on for so many seconds: much needs long on a slow line.</summary>
    Task<WebReply> Post(string address, IEnumerable<KeyValuePair<string, string>> fields, float timeoutSeconds = 20f);
}
