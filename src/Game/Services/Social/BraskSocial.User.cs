using Engine;

namespace BobbleRally;

public sealed partial class BraskSocial
{
    public enum ESocialUserGender { k_eUnknown, k_eFemale, k_eMale }

    /// <summary>A person known to the providers: the player, or somebody whose scores and picture the game shows.</summary>
    public sealed class User(string name)
    {
        private readonly Dictionary<ESocialProvider, Identity> m_identities = [];

        public int BraskUserId { get; internal set; }
        public string Name { get; set; } = name;
        public ESocialUserGender Gender { get; set; }
        public string Locale { get; set; } = "";
        public (int Min, int Max) AgeRange { get; set; } = (0, 200);

        /// <summary>All providers that know this user.</summary>
        public ESocialProvider Provider => m_identities.Keys.Aggregate(ESocialProvider.k_eNone, static (all, one) => all | one);

        public string? FacebookID => IdOf(ESocialProvider.k_eFacebook);
        [ForPhones] public string? GooglePlayID => IdOf(ESocialProvider.k_eGooglePlayGameServices);

        /// <summary>From the social network, or else from the game services. Null until one has arrived.</summary>
        [ForPhones] public Texture? ProfilePicture =>
            m_identities.GetValueOrDefault(ESocialProvider.k_eFacebook)?.Picture
                ?? m_identities.GetValueOrDefault(ESocialProvider.k_eGooglePlayGameServices)?.Picture;

        /// <summary>The user's id at the first of these providers that knows them.</summary>
        public string? SocialId(ESocialProvider eProviders) =>
            m_identities.Where(identity => (identity.Key & eProviders) != 0).OrderBy(static identity => identity.Key)
                .Select(static identity => identity.Value.Id).FirstOrDefault();

        internal string? IdOf(ESocialProvider provider) => m_identities.GetValueOrDefault(provider)?.Id;

        internal void Join(ESocialProvider provider, string id)
        {
            if (IdOf(provider) != id) m_identities[provider] = new Identity(id);
        }

        internal void Leave(ESocialProvider eProviders)
        {
            foreach (var provider in m_identities.Keys.Where(provider => (provider & eProviders) != 0).ToArray()) m_identities.Remove(provider);
        }

        /// <summary>False when the picture has arrived or been requested.</summary>
        internal bool NeedsPicture(ESocialProvider provider) => m_identities.GetValueOrDefault(provider) is { IsPictureAsked: false };

        internal void ExpectPicture(ESocialProvider provider) => m_identities[provider].IsPictureAsked = true;

        /// <returns>False when this id is no longer the user's at the provider.</returns>
        internal bool TakePicture(ESocialProvider provider, string id, Texture picture)
        {
            if (m_identities.GetValueOrDefault(provider) is not { } identity || identity.Id != id) return false;
            identity.Picture = picture;
            return true;
        }

        private sealed class Identity(string id)
        {
            public string Id => id;
            public Texture? Picture { get; set; }
            public bool IsPictureAsked { get; set; }
        }
    }
}
