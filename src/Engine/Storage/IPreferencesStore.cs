namespace Tervik.Engine.Storage;

/// <summary>Where the preferences are kept between runs.</summary>
public interface IPreferencesStore
{
    Dictionary<string, string> Load();

    /// <summary>Takes a state that nobody changes any more; some of its texts may still have to be made. May return before it is kept.</summary>
    void Save(IReadOnlyDictionary<string, Lazy<string>> values);

    /// <summary>Returns when everything is kept.</summary>
    void Finish();
}
