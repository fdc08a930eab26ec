namespace Kobura.Engine;

/// <summary>Requests to web servers. A failure gives a reply that is not ok; no exception is thrown.</summary>
public interface IWebRequests
{
    /// <summary>
    /// Posts a form and returns the answer. It fails after so many seconds without any progress, so a large form may take
    /// longer in all.
    /// </summary>
    Task<WebReply> Post(string address, IEnumerable<KeyValuePair<string, string>> fields, float timeoutSeconds = 20f);
}
