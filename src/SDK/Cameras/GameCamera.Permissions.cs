namespace Tervik.SDK.Cameras;

partial class GameCamera
{
    /// <summary>What one caller gives back to the player, and which objects it keeps usable.</summary>
    public sealed class Permissions : IDisposable
    {
        readonly IEnumerable<SceneObject>? allowedStatic;
        readonly IEnumerable<IObjectGetter>? allowedDynamic;
        readonly List<IObjectGetter> subscribeTargets = [];

        public Permissions(Restrictions _perm, IEnumerable<SceneObject>? _allowed, IEnumerable<IObjectGetter>? _dynamicAllowed)
        {
            (Perm, allowedStatic, allowedDynamic) = (_perm, _allowed, _dynamicAllowed);
            Subscribe();
        }

        public Restrictions Perm { get; }

        /// <summary>The objects as they are now. From here on, a change of any of them is noticed.</summary>
        public IEnumerable<SceneObject> Allowed
        {
            get
            {
                Subscribe();
                return (allowedStatic ?? []).Concat(subscribeTargets.Select(target => target.GetGameObject()!)).Where(thing => thing.IsAlive());
            }
        }

        public void Dispose() => Unsubscribe();

        void Subscribe()
        {
            Unsubscribe();
            subscribeTargets.AddRange((allowedDynamic ?? []).Where(target => target != null));
            foreach (var target in subscribeTargets)
                target.OnGameObjectChanged += CallUpdate;
        }

        void Unsubscribe()
        {
            foreach (var target in subscribeTargets)
                target.OnGameObjectChanged -= CallUpdate;
            subscribeTargets.Clear();
        }

        void CallUpdate() => UpdateRestrictions();
    }
}
