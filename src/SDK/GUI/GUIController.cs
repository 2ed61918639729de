/*
 * Separates code that wants a window, hint or dialog from the code that shows it. The Show
 * methods, CloseHint and StorageUpgradeRequested raise a static event with their arguments;
 * listeners run before the call returns, and without a listener nothing happens. The Add methods
 * raise nothing: they build dialog elements, which the caller collects in a list and hands to
 * ShowDialog. The events are the only state, and a reset of the statics empties them.
 */
using Storage = Tervik.SDK.Items.PlayerItems.Storage;

namespace Tervik.SDK.GUI;

/// <summary>Asks for windows without knowing them. Whoever shows them listens here.</summary>
public static class GUIController
{
    /// <summary>
    /// The prices come as functions, so a listener can ask for the current value while the progress
    /// is on show instead of keeping the one from the moment of the call.
    /// </summary>
    public delegate void ProgressRequest(
        object entity, long finishTime, int length, string name, Action? onSpeedUp, Func<double>? speedupPrice, Func<long>? onTapTapSpeedup);

    /// <summary>
    /// Drops the listeners of all events here, so whoever listens must subscribe again after a
    /// reset. An event added to this class has to be added to these lists too, or its old listeners
    /// would outlive the reset.
    /// </summary>
    static GUIController() => Statics.OnReset(() =>
    {
        (CallBank, OnStorageUpgradeRequested, CallDialog, CallFBConnect, CallFriends) = (null, null, null, null, null);
        (CallHint, CallCloseHint, CallShop) = (null, null, null);
        (CallProgress, CallProgressFull, CallProgressForFeed, CallProgressForFeedCustom, CallProgressBonusEffect) = (null, null, null, null, null);
    });

    public static event Action<int>? CallBank;
    public static event Action<Storage, Item, SceneObject, Action<Storage, SceneObject>?>? OnStorageUpgradeRequested;
    public static event Action<List<DialogElement>, string, Action?>? CallDialog;
    public static event Action? CallFBConnect;
    public static event Action? CallFriends;
    public static event Action<object, Transform, bool>? CallHint;
    public static event Action? CallCloseHint;
    public static event Action<object, bool>? CallProgress;
    public static event ProgressRequest? CallProgressFull;
    public static event Action<IList, bool>? CallProgressForFeed;
    public static event Action<IList, WindowBase.WindowSettings, bool>? CallProgressForFeedCustom;
    public static event Action<object>? CallProgressBonusEffect;

    /// <summary>Asks for the build shop, opened at something that it sells, or as the player left it.</summary>
    public static event Action<object?>? CallShop;

    public static void ShowBank(int id) => CallBank?.Invoke(id);

    public static void StorageUpgradeRequested(
        Storage storage, Item adItem, SceneObject targetStorageObject, Action<Storage, SceneObject>? extendStorage) =>
        OnStorageUpgradeRequested?.Invoke(storage, adItem, targetStorageObject, extendStorage);

    /// <summary>
    /// The event takes the elements before the title, the other way round than this method.
    /// </summary>
    public static void ShowDialog(string title, List<DialogElement> dialogElements, Action? onCancel) =>
        CallDialog?.Invoke(dialogElements, title, onCancel);

    public static void ShowFBConnect() => CallFBConnect?.Invoke();

    public static void ShowFriends() => CallFriends?.Invoke();

    public static void ShowHint(object obj, Transform transform, bool flag) => CallHint?.Invoke(obj, transform, flag);

    public static void CloseHint() => CallCloseHint?.Invoke();

    /// <summary>
    /// The compiler picks the overload by the declared type of the argument: a variable of type
    /// List&lt;T&gt; goes to the IList overload and raises CallProgressForFeed, while the same list
    /// held as object comes here and raises CallProgress.
    /// </summary>
    public static void ShowProgress(object entityRepairable, bool b) => CallProgress?.Invoke(entityRepairable, b);

    public static void ShowProgress(object entity, long finishTime, int length, string name,
        Action? onSpeedUp, Func<double>? speedupPrice, Func<long>? onTapTapSpeedup) =>
        CallProgressFull?.Invoke(entity, finishTime, length, name, onSpeedUp, speedupPrice, onTapTapSpeedup);

    public static void ShowProgress(IList jobs, bool autoMainTarget) => CallProgressForFeed?.Invoke(jobs, autoMainTarget);

    /// <summary>
    /// Raises an event of its own, so a listener to CallProgressForFeed hears nothing of requests
    /// that bring their own window settings.
    /// </summary>
    public static void ShowProgress(IList jobs, WindowBase.WindowSettings settings, bool autoMainTarget) =>
        CallProgressForFeedCustom?.Invoke(jobs, settings, autoMainTarget);

    public static void ShowProgressBonusEffect(object entityBase) => CallProgressBonusEffect?.Invoke(entityBase);

    /// <summary>
    /// Without an argument the listeners get null, which asks for no particular thing in the shop.
    /// </summary>
    public static void ShowShop(object? data = null) => CallShop?.Invoke(data);

    /// <summary>
    /// Only creates the element. It appears in no dialog until the caller puts it into the list for
    /// ShowDialog.
    /// </summary>
    public static DialogElement AddBackgroundDefault() => new BackgroundDefault();

    public static DialogElement AddBackgroundAlt() => new BackgroundAlt();

    public static DialogElement AddButtonDefault(string text, Action? action, Item? item, bool callOnClose) =>
        new ButtonDefault(text, action, item, callOnClose);

    public static DialogElement AddButtonBlue(string text, Action? action, Item? item, bool callOnClose) =>
        new ButtonBlue(text, action, item, callOnClose);

    public static DialogElement AddButtonRed(string text, Action? action, Item? item, bool callOnClose) =>
        new ButtonRed(text, action, item, callOnClose);

    public static DialogElement AddButtonConfirm(Action? action, bool callOnClose) => new ButtonConfirm(action, callOnClose);

    public static DialogElement AddVideoButton(string actionID, Action? action, Item? item) => new ButtonVideo(actionID, action, item);

    public static DialogElement AddItemsList(string title, List<Item> items) => new ItemList(items, title, IsBuyable: false);

    /// <summary>
    /// Differs from AddItemsList only in the IsBuyable flag of the same element class.
    /// </summary>
    public static DialogElement AddItemsListBuy(string title, List<Item> items) => new ItemList(items, title, IsBuyable: true);

    /// <summary>
    /// Passes -1 as the id and an empty animation name when the caller has only a text to show.
    /// </summary>
    public static DialogElement AddMob(string bubbleText) => AddMob(-1, "", bubbleText);

    public static DialogElement AddMob(int id, string animation, string bubbleText) => new Mob(id, animation, bubbleText);

    /// <summary>
    /// The icon comes last here but first in the element, as in the two progress bars below.
    /// </summary>
    public static DialogElement AddProgressbar(double current, double max, Sprite? icon) => new Progressbar(icon, current, max);

    public static DialogElement AddStorageProgressbar(double current, double next, Sprite? icon) => new StorageProgressbar(icon, current, next);

    public static DialogElement AddTimerProgressbar(long targetTime, int length, Action? onTimerReached, Action? onSpeedup, Sprite? icon) =>
        new TimerProgressbar(icon, targetTime, length, onTimerReached, onSpeedup);

    public static DialogElement AddSocialCheckBoxes(string title, bool fbState, bool instState) => new SocialCheckBoxes(title, fbState, instState);

    public static DialogElement AddTextInput(string text, Action<string>? onChange) => new TextInput(text, onChange);

    public static DialogElement AddTextLabel(string text) => new TextLabel(text);
}
