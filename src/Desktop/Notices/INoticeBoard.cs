namespace BobbleRally.Desktop;

/// <summary>Where this system shows what programs have to say.</summary>
internal interface INoticeBoard : IDisposable
{
    Task<bool> IsThere();

    /// <summary>Returns the number by which the notice can be taken down.</summary>
    Task<uint> Show(string title, string text);

    Task TakeDown(uint notice);
}
