namespace Kobura.Server.Web;

/// <summary>
/// Answers one action. The class is found by its name: "GetSpins" answers "getSpins". It says who may ask with
/// <see cref="AllowAttribute"/>, and with <see cref="ReadsOnlyAttribute"/> that it changes nothing; otherwise it runs in a
/// transaction that is saved after it returns and undone when it throws.
/// </summary>
public abstract class WebAction
{
    /// <summary>
    /// Slow work on what was sent, such as reading a picture. It comes before <see cref="Run"/>, while nobody waits for this change;
    /// the asker is not known yet.
    /// </summary>
    public virtual void Prepare(Ask ask)
    {
    }

    /// <summary>
    /// The reply: a status word and further fields that <see cref="Reply"/> joins, or a record as JSON. Throw a
    /// <see cref="Refusal"/> to refuse with a message; change nothing before returning any other status than "OK".
    /// </summary>
    public abstract Task<string> Run(Ask ask);
}
