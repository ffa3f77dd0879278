/*
 * Design tables are found by a file name derived from their record type, then read from disk into
 * pointers that the caller supplies. One test checks the names alone; the other writes a table
 * with the Thrift writer and loads it back through a real file resource.
 */
#include "game/design/TableReader.h"

#include "engine/platform/files/Files.h"
#include "engine/thrift/Protocol.h"
#include "engine/thrift/RecordType.h"
#include "game/core/assets/FileResource.h"
#include "game/net/transport/ThriftSerializer.h"
#include "schema/design/Crop.h"
#include "schema/text/Item.h"
#include "tests/support/EngineTest.h"
#include "tests/support/TemporaryFolder.h"

#include <gmock/gmock.h>

namespace {

using namespace Kivra::Blueprint;
using TableReaderTest = engine::EngineTest;

TEST_F(TableReaderTest, NamesFilesAfterTables) {
  EXPECT_EQ(TableReader::FileNameOf(CropTable::kRecordType, "Blueprints"), "Blueprints/Crop.bytes");
  EXPECT_EQ(TableReader::FileNameOf(L10N::CropTable::kRecordType, "Blueprints/ko"), "Blueprints/ko/Crop.l10n.bytes");
  // Without a folder there must be no leading slash, which would make the path absolute.
  EXPECT_EQ(TableReader::FileNameOf(CropTable::kRecordType, ""), "Crop.bytes");
}

TEST_F(TableReaderTest, ReadsPlainFiles) {
  CropTable crops;
  crops.Records().Add(7, std::make_shared<Crop>())->SetName("Carrot");
  // The record was added through the map itself, so the field is marked as present by hand before
  // writing.
  crops.isset.Records = true;
  engine::thrift::Writer writer;
  crops.Write(writer);
  TemporaryFolder folder;
  engine::Files::Write(folder.Path() + "/Crop.bytes", writer.Bytes());

  TableReader reader(std::make_unique<Core::Utility::FileResource>(), ProtocolSerializerFactory::Create());
  std::shared_ptr<CropTable> read;
  // The pointer starts out null. Its type selects the file, and the reader fills it in place.
  reader.LoadTables(folder.Path(), {read});
  ASSERT_TRUE(read && read->Item(7));
  EXPECT_EQ(read->Item(7)->Name(), "Carrot");

  std::shared_ptr<L10N::CropTable> texts;
  // The folder holds only Crop.bytes, so the localized table has no file: the call throws and
  // leaves the pointer null.
  EXPECT_THROW(reader.LoadTables(folder.Path(), {texts}), std::runtime_error);
  EXPECT_FALSE(texts);
  EXPECT_THAT(TakeComplaints(), testing::ElementsAre(testing::HasSubstr("/Crop.l10n.bytes: there is no such file")));
  EXPECT_EQ(Core::Utility::FileResource().OpenText(folder.Path() + "/Crop.bytes"), writer.Bytes());
}

}  // namespace
