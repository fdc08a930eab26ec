namespace Kobura.Engine;

/// <summary>A failure gives a reply that isn't ok; no exception is thrown.</summary>
public interface IWebRequests
{
    /// <summary>The timeout counts from the last progress, so a large form may take longer in all.</summary>
    Task<WebReply> Post(string address, IEnumerable<KeyValuePair<string, string>> fields, float timeoutSeconds = 20f);
}
