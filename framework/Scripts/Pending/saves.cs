#pragma warning disable CA1050
using TLW;

internal static class PendingForSaves
{
    extension(Soundtrack soundtrack)
    {
        public void PrepareSaveBeforeThreading() { }
    }

    extension(RuntimeLanguages languages)
    {
        public List<Language> Languages => KickStarter.speechManager.Languages;

        public int GetEnabledLanguageIndex(int index) => index;

        public void LoadAssetBundle(int language) { }

        public void SaveMainData(MainData mainData) { }

        public void LoadMainData(MainData mainData) { }
    }

    extension(PlayerMenus menus)
    {
        public void SaveMainData(MainData mainData) { }

        public void LoadMainData(MainData mainData) { }

        public void PreScreenshotBackup() { }

        public void PostScreenshotBackup() { }
    }
}
